import { ready } from '../i18n/ready.ts';

// The whole entry. Nothing that draws may be imported before the language is known. What the modules begin is a task of
// its own: a tap is answered in between.
void ready.then(() => import('./start.ts')).then(({ start }) => setTimeout(start));
