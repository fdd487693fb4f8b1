import { Auth } from '../account/auth.ts';
import { $$, host, put } from '../base/dom.ts';
import { isWeb } from '../base/native.ts';
import type { User } from '../net/routes.ts';
import { abortPlay, settleAbandoned } from '../play/gate.ts';
import { hideAuth, showLogin, showSignup, showWelcome } from '../signin/gate.ts';
import { sheet } from '../ui/sheet.ts';
import { applyTheme, resetTheme } from '../wallet/cosmetics.ts';
import { walletInner } from '../wallet/points.ts';
import { Wallet } from '../wallet/wallet.ts';
import { notifyIn } from './notify.ts';
import { currentTab, go, leaveTabs, redraw } from './tabs.ts';

let shownFor: string | undefined;
let shownNick: string | undefined;

/** Another account, or none, is a new start for every screen; news of the same one only touches what it changed. */
export function followAccount(): void {
  Auth.connect({ equipOf: Wallet.equipOf, gardenOf: Wallet.gardenOf, migrate: Wallet.migrate, drop: Wallet.drop });
  Auth.onChange((user) => {
    if (user && user.id === shownFor && !host('app').hidden) return sameAccount(user);
    shownFor = user?.id;
    shownNick = user?.nick;
    const address = location.href;
    abortPlay();
    sheet.close(true);
    if (user) return showApp(user);
    history.replaceState(history.state, '', address); // the sign-in leads back to the game that was open
    showSignIn();
  });
}

/** Its balance may have grown on another device. */
function sameAccount(user: User): void {
  drawWallets();
  if (user.nick === shownNick) return;
  shownNick = user.nick;
  redraw();
}

export function drawWallets(): void {
  for (const wallet of $$('[data-wallet]')) put(wallet, walletInner());
}

function showApp(user: User): void {
  Wallet.load(user.id);
  applyTheme();
  hideAuth();
  host('app').hidden = false;
  go(currentTab(), { force: true });
  notifyIn(1500);
  settleAbandoned();
}

function showSignIn(): void {
  host('app').hidden = true;
  leaveTabs();
  resetTheme();
  const asked = isWeb ? new URLSearchParams(location.search).get('auth') : null;
  if (asked === 'login') showLogin();
  else if (asked === 'signup') showSignup();
  else showWelcome();
}
