let isSupported: boolean | undefined;

/** Whether the device can draw WebGL 2. Tested once, without loading the 3D engine. */
export function webgl2(): boolean {
  isSupported ??= probe();
  return isSupported;
}

function probe(): boolean {
  try {
    const gl = document.createElement('canvas').getContext('webgl2');
    gl?.getExtension('WEBGL_lose_context')?.loseContext(); // a page may hold only a few contexts
    return Boolean(gl);
  } catch {
    return false;
  }
}
