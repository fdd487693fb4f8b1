// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import type { GardenVisibility } from '../base/terms.ts';
import {
  answers,
  fakeService,
  LIME,
  late,
  MINT,
  open,
  refusal,
  requests,
  settled,
  signIn,
} from '../testing/account.ts';

/**
 * Hoisted, because vitest moves the `vi.mock` calls above the imports and their factories need
 * this object to exist by then. The one object serves three modules, and each importer picks the
 * name it needs.
 */
const ui = vi.hoisted(() => ({ toast: vi.fn(), dialog: vi.fn(), openGardenConflict: vi.fn() }));
vi.mock('../ui/toast.ts', () => ui);
vi.mock('../ui/dialog.ts', () => ui);
vi.mock('../garden/conflict.ts', () => ui);
// Writes the sheet's markup into the real document, so that tests can read the link and click the
// buttons. The returned element is the body on which the code under test sets its handlers.
vi.mock('../ui/sheet.ts', () => ({
  sheet: {
    open(content: unknown) {
      document.body.innerHTML = `<div>${content}</div>`;
      return document.body.firstElementChild;
    },
  },
}));
fakeService();

const GARDEN = { n: 6, tiles: { 0: 'gd_rock' } };
/**
 * `fetch` rejects with a TypeError when there is no network, so this takes the same path as a lost
 * connection.
 */
const offline = () => Promise.reject(new TypeError('no network'));
const routes = () => requests.map(({ route }) => route);
const toasted = () => ui.toast.mock.calls.map(([text]) => text);
/**
 * Undefined as long as no invite sheet has been drawn, which is how the tests tell that no link
 * was shown.
 */
const shownLink = () => document.querySelector('.invite-link')?.textContent;

/** A member whose garden the server holds as revision 3. Nothing has been synced yet. */
async function gardener(gvis: GardenVisibility = 'public') {
  const app = await open('elsewhere');
  await signIn(app, MINT, { token: 'mint' });
  const { Wallet } = await import('../wallet/wallet.ts');
  Wallet.load(MINT.id);
  Wallet.setVis(gvis);
  // The server starts at revision 3 and a save answers with 4. The share route echoes the revision
  // it was asked for, so a link with `rev3` was made without a save and one with `rev4` after it.
  answers['GET /inventory'] = () => ({ owned: { gd_rock: 2 }, bal: 0, garden: GARDEN, grev: 3 });
  answers['POST /garden/save'] = ({ body }) => ({ rev: 4, garden: body.garden });
  answers['POST /garden/vis'] = ({ body }) => ({ vis: body.vis, revoked: 0 });
  answers['POST /garden/share'] = ({ body }) => ({ invite: `rev${body.rev}`, days: 7 });
  // Drops the requests made by signing in, so that `routes()` lists just what the test itself
  // causes.
  requests.length = 0;
  for (const mock of Object.values(ui)) mock.mockReset();
  document.body.replaceChildren();
  // Syncs before placing, so that the new tile is a change to a known revision. Two rocks are
  // owned and tile 0 holds one, which leaves one for tile 1. The sync is then dropped from the
  // record.
  async function edit() {
    await Wallet.sync(MINT.id, 'mint');
    Wallet.place(1, 'gd_rock');
    requests.length = 0;
  }
  return { app, Wallet, edit, ...(await import('./invite.ts')), ...(await import('./visibility.ts')) };
}

test('a private garden is opened only with consent, and quietly', async () => {
  const { inviteGarden } = await gardener('private');
  // The first press is declined and the second accepted. Declining must send nothing at all, not
  // even a sync.
  ui.dialog.mockResolvedValueOnce(false).mockResolvedValueOnce(true);
  await inviteGarden();
  expect(routes()).toEqual([]);
  await inviteGarden();
  expect(routes()).toEqual(['POST /garden/vis', 'GET /inventory', 'POST /garden/share']);
  expect([requests[0].body, toasted()]).toEqual([{ vis: 'link' }, []]);
  expect(shownLink()).toBe('https://service.test/visit/#invite=rev3');
});

test('unsaved edits are saved first, and a double press makes one link', async () => {
  const { inviteGarden, edit } = await gardener();
  await edit();
  // Both calls start in the same tick. The first sets its busy flag before it waits for anything,
  // so the second returns at once.
  await Promise.all([inviteGarden(), inviteGarden()]);
  expect(routes()).toEqual(['POST /garden/save', 'POST /garden/share']);
  expect(shownLink()).toContain('rev4');
});

// Each row holds a name, the server's answer to the save, the expected toasts and how often the
// conflict sheet opens. A conflict shows no toast, as its sheet takes that place. In no row may
// the share request follow the failed save.
test.each([
  ['no network', offline, ['인터넷에 연결해서 정원을 저장한 뒤 초대할 수 있어요'], 0],
  ['unknown items', () => refusal(400, { error: 'items' }), [expect.stringContaining('확인되지 않은 아이템')], 0],
  ['a conflict', () => refusal(409, { error: 'conflict', rev: 9, garden: { n: 6, tiles: {} } }), [], 1],
])('a save that meets %s makes no link', async (_, answer, toasts, conflictSheets) => {
  const { inviteGarden, edit } = await gardener();
  await edit();
  answers['POST /garden/save'] = answer;
  await inviteGarden();
  expect([routes(), toasted()]).toEqual([['POST /garden/save'], toasts]);
  expect(ui.openGardenConflict).toHaveBeenCalledTimes(conflictSheets);
});

test('after another device has saved, the second press shares its revision', async () => {
  const { inviteGarden, Wallet } = await gardener();
  await Wallet.sync(MINT.id, 'mint');
  // The device has synced at revision 3 and the server now moves to 5. The first press sends 3 and
  // is refused with 409, which makes the device sync and learn 5. The second press sends 5 and
  // gets the link.
  answers['GET /inventory'] = () => ({ owned: {}, bal: 0, garden: GARDEN, grev: 5 });
  answers['POST /garden/share'] = ({ body }) => (Number(body.rev) === 5 ? { invite: 'new' } : refusal(409, {}));
  await inviteGarden();
  expect([toasted(), shownLink()]).toEqual([['정원이 방금 바뀌었어요. 한 번 더 눌러 주세요'], undefined]);
  await inviteGarden();
  expect(shownLink()).toContain('#invite=new');
});

test('a link that arrives after a change of account is not shown to the new one', async () => {
  const { app, inviteGarden } = await gardener();
  const reply = late({ invite: 'secret', days: 7 });
  answers['POST /garden/share'] = reply.answer;
  const inviting = inviteGarden();
  // The account may change only once the share request is on its way. Any earlier, the flow would
  // stop at one of its account checks and the late reply would never be tested.
  await vi.waitUntil(() => routes().includes('POST /garden/share'));
  await signIn(app, LIME, { token: 'lime' });
  reply.send();
  await inviting;
  expect(shownLink()).toBeUndefined();
});

test('a slow count of links does not undo a change of the visibility', async () => {
  const { openGardenPrivacy, Wallet } = await gardener();
  const count = late({ invites: 2, vis: 'public' });
  answers['GET /garden/self'] = count.answer;
  // Not awaited, because it finishes only after the count that is held back here. The buttons must
  // already be there to press in the meantime.
  const opening = openGardenPrivacy();
  document.querySelector<HTMLElement>('[data-vis="private"]')?.click();
  await settled();
  // This reply still says public with 2 links, but it was asked for before the press on private.
  // Neither its visibility nor its count may replace the newer state.
  count.send();
  await opening;
  expect(Wallet.vis).toBe('private');
  expect(document.body.textContent).toContain('지금 쓸 수 있는 초대 링크가 없어요');
});

test('a garden that was opened by mistake is private again, also after a lost reply', async () => {
  const { openGardenPrivacy, Wallet } = await gardener('private');
  await openGardenPrivacy();
  const press = (vis: GardenVisibility) => document.querySelector<HTMLElement>(`[data-vis="${vis}"]`)?.click();
  const sent = () => requests.filter(({ route }) => route === 'POST /garden/vis').map(({ body }) => body.vis);
  const opened = late({ vis: 'public', revoked: 0 });
  answers['POST /garden/vis'] = ({ body }) => (body.vis === 'public' ? opened.answer() : { vis: body.vis, revoked: 0 });
  // Two presses in a row: the second waits for the first one's reply, so that the requests cannot
  // overtake each other. Until `opened` is sent, just `public` has gone out.
  press('public');
  press('private');
  await settled();
  expect(sent()).toEqual(['public']);
  opened.send();
  await settled();
  expect([sent(), Wallet.vis]).toEqual([['public', 'private'], 'private']);
  // The garden is already private here, so this press sends nothing. The last expectation relies
  // on that: a third entry of `private` would shift the slice.
  press('private');

  // A request without a reply may still have reached the server and opened the garden. Private
  // must therefore be sent this time, although the same press sent nothing before the failure.
  answers['POST /garden/vis'] = offline;
  press('public');
  await settled();
  press('private');
  await settled();
  expect(sent().slice(2)).toEqual(['public', 'private']);
});
