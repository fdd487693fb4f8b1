import { ready } from '../../i18n/ready.ts';
import { startVisitPage } from '../../screens/visit/page.ts';

// The entry point of visit/index.html. It must not import ads or presence: a visit is neither paid for nor counted.
void ready.then(startVisitPage);
