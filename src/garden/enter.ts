import { Auth } from '../account/auth.ts';
import { host } from '../base/dom.ts';
import { html } from '../base/html.ts';
import { sleep } from '../base/util.ts';
import { toast } from '../ui/toast.ts';
import { cleanFacilities } from '../wallet/look.ts';
import type { OpenData } from './3d/view/view.ts';
import { Farm } from './farm/farm.ts';
import { closed3D, demand3D, goShopItem, load3D, NOT_LOADED } from './gate.ts';
import { type GardenVisit, myGarden } from './view-data.ts';
import { webgl2 } from './webgl.ts';

// The ways into the walkable 3D garden.

/** The garden opens without its farm after this long; a later reply still reaches it. */
const FARM_WAIT_MS = 1500;
const UNSUPPORTED = '이 기기에서는 3D 정원을 열 수 없어요 (그래픽 기능 미지원)';

/** Opens the player's own garden. */
export const enterGarden3D = (): Promise<void> =>
  enter(myGarden, Farm.data ? undefined : Promise.race([Farm.load(), sleep(FARM_WAIT_MS)]));

/** Opens another player's garden, to be walked with the player's own character. */
export async function enterGardenOf({ garden, nick: owner, cos, fac }: GardenVisit): Promise<void> {
  if (!garden) return;
  const title = owner ? html`<span translate="no">${owner}</span>님의 정원` : '정원';
  const { nick, look } = myGarden();
  await enter(() => ({ garden, groundId: cos?.ground, fac: cleanFacilities(fac), nick, look, title }));
}

/** Loads the 3D code while `wait` runs. Opens nothing if the account has changed or a game has opened meanwhile. */
async function enter(data: () => OpenData, wait?: Promise<unknown>): Promise<void> {
  if (!webgl2()) return toast(UNSUPPORTED);
  const uid = Auth.user?.id;
  const callbacks = { onShop: goShopItem, onClose: closed3D.emit, onFail: () => toast(NOT_LOADED) };
  const [code] = (await demand3D(() => Promise.all([load3D(), wait]))) ?? [];
  if (!code || Auth.user?.id !== uid || !host('game').hidden) return;
  try {
    if (!code.openGarden3D({ ...data(), ...callbacks })) toast(UNSUPPORTED);
  } catch (error) {
    console.error(error);
    toast(NOT_LOADED);
  }
}
