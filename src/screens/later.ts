import { host, put } from '../base/dom.ts';
import { html } from '../base/html.ts';
import type { TabId } from '../base/terms.ts';
import type { IconName } from '../ui/icon-names.ts';
import { icon } from '../ui/icons.ts';

/** Draws the placeholder of a tab that is not built yet. */
export const opensLater = (tab: TabId, picture: IconName, title: string, line: string): void =>
  put(
    host(`screen-${tab}`),
    html`<header class="title-bar"><h1>${title}</h1></header>
      <p class="later">${icon(picture)}${line}</p>`,
  );
