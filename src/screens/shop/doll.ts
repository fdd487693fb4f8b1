import { painted } from '../../base/dom.ts';
import type { DollView } from '../../garden/3d/mini/doll-view.ts';
import { webgl2 } from '../../garden/webgl.ts';
import type { Look } from '../../wallet/look.ts';

/**
 * Replaces the box's content with a 3D doll once the 3D code has loaded. Where there is no 3D, the content stays.
 * The box has the class "has-doll" from the start, so that its size does not jump when the doll arrives.
 */
export function mountDoll(box: HTMLElement, first: Look): DollView {
  let look = first;
  let view: DollView | null = null;
  let isDisposed = false;

  async function mount(): Promise<void> {
    const [{ createDollView }] = await Promise.all([import('../../garden/3d/mini/doll-view.ts'), painted()]);
    if (isDisposed || !box.isConnected) return;
    const canvas = document.createElement('canvas');
    canvas.setAttribute('role', 'img');
    canvas.ariaLabel = '3D 캐릭터 (끌어서 돌려 보기)';
    // The flat picture stays until the first drawing, which can take a second on a slow phone.
    const flat = [...box.children];
    const onDrawn = () => {
      for (const picture of flat) picture.remove();
    };
    view = createDollView(canvas, look, { onDrawn });
    if (view) box.append(canvas);
    else keepFlat();
  }
  const keepFlat = () => box.classList.remove('has-doll');

  if (webgl2()) {
    box.classList.add('has-doll');
    mount().catch(keepFlat);
  }
  return {
    setLook(next) {
      if (JSON.stringify(next) === JSON.stringify(look)) return;
      look = next;
      view?.setLook(next);
    },
    dispose() {
      isDisposed = true;
      view?.dispose();
      view = null;
    },
  };
}
