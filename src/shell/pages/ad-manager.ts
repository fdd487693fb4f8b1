// Fills the ad place of a static page. It is a file of its own because the content policy admits no inline script.

import { initAdsterra } from '../../ads/zones.ts';

initAdsterra();
