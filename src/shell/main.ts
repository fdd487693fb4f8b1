import { insist } from '../base/lost-files.ts';
import { ready } from '../i18n/ready.ts';

// The entry point. Nothing that draws may be imported before the language is known. `start` runs in a task of its own,
// apart from the evaluation of the modules, so that the browser can handle input in between.
void ready.then(() => insist(() => import('./start.ts'))).then(({ start }) => setTimeout(start));
