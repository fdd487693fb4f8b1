import { ready } from '../i18n/ready.ts';

// The whole entry. Nothing that draws may be imported before the language is known.
void ready.then(() => import('./start.ts'));
