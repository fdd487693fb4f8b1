/** The key's name. A keyboard set to Korean sends "ㅈ" for W, so such letters are read from the physical key. */
export const keyName = ({ key, code }: KeyboardEvent): string =>
  /^Key[A-Z]$/.test(code) && /^([ㄱ-ㅣ]|Process)$/.test(key) ? code.slice(3).toLowerCase() : key;
