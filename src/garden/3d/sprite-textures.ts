// The garden's 2D sprites as textures, for the picture cards of animals and insects.

import { SRGBColorSpace, Texture } from 'three';
import { spriteSVG } from '../sprites.ts';

const PIXELS = 256;

interface SpriteTextures {
  /** The shared texture of a sprite. It stays clear until its picture has loaded. */
  tex(art: string): Texture;
  /** The textures made so far. Keep them when a scene is released. */
  all(): Texture[];
}

/** `onLoad` runs whenever a picture has arrived. */
export function spriteTextures(onLoad?: () => void): SpriteTextures {
  const byArt = new Map<string, Texture>();

  function load(art: string): Texture {
    const image = new Image();
    const texture = new Texture(image);
    texture.colorSpace = SRGBColorSpace;
    image.onload = () => {
      texture.needsUpdate = true;
      onLoad?.();
    };
    image.src = `data:image/svg+xml,${encodeURIComponent(String(spriteSVG(art, PIXELS)))}`;
    byArt.set(art, texture);
    return texture;
  }

  return { tex: (art) => byArt.get(art) ?? load(art), all: () => [...byArt.values()] };
}
