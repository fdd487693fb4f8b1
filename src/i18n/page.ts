import { HAN, HOLE, squeeze } from './dictionary.ts';
import { englishOfKey, translate } from './matcher.ts';

// Rewrites the page in English, in place. Screens write Korean; an observer replaces it before the next paint.

export const ATTRS = ['placeholder', 'aria-label', 'title', 'alt'];
const SKIP_TAG = new Set(['SCRIPT', 'STYLE', 'TEXTAREA', 'CODE', 'NOSCRIPT']);
const NO_TRANSLATE = '[translate="no"], .notranslate';
/** The elements that may stand inside a sentence, unless they contain one of `BLOCKS`. */
const INLINE = new Set(['B', 'I', 'EM', 'STRONG', 'SMALL', 'U', 'MARK', 'S', 'SUB', 'SUP', 'SPAN', 'A', 'BR']);
const BLOCKS = 'div, p, ul, ol, li, section, button';
const BUTTON_TYPES = ['button', 'submit', 'reset'];

// By node type, not by `instanceof`: the check of the sources runs this file on a document outside a browser.
const isText = (node: Node): node is Text => node.nodeType === node.TEXT_NODE;
const isElement = (node: Node): node is Element => node.nodeType === node.ELEMENT_NODE;
const isKoreanText = (node: Node): node is Text => isText(node) && HAN.test(node.data);
const isInput = (el: Element): el is HTMLInputElement => el.tagName === 'INPUT';
const isKept = (el: Element): boolean => SKIP_TAG.has(el.tagName) || el.closest(NO_TRANSLATE) !== null;

/** Translates the title and the body, now and after every change. */
export function watchPage(): void {
  const changes = { subtree: true, childList: true, characterData: true };
  doTitle();
  doNode(document.body);
  new MutationObserver(doChanges).observe(document.body, { ...changes, attributes: true, attributeFilter: ATTRS });
  new MutationObserver(doTitle).observe(document.querySelector('title') ?? document.head, changes);
}

function doTitle(): void {
  const english = translate(document.title);
  if (english !== document.title) document.title = english;
}

function doChanges(changes: MutationRecord[]): void {
  for (const { type, target, addedNodes } of changes) {
    if (type === 'characterData' && isText(target)) doText(target);
    if (type === 'attributes' && isElement(target)) doEl(target);
    for (const node of addedNodes) if (node.isConnected) doNode(node);
  }
}

/** The elements and the Korean text nodes at and under `root` that are open to translation, in document order. */
export function translatable(root: Node): { elements: Element[]; texts: Text[] } {
  const found = { elements: [] as Element[], texts: [] as Text[] };
  const visit = (node: Node) => {
    if (isKoreanText(node)) found.texts.push(node);
    if (!isElement(node) || SKIP_TAG.has(node.tagName) || node.matches(NO_TRANSLATE)) return;
    found.elements.push(node);
    for (let child = node.firstChild; child; child = child.nextSibling) visit(child);
  };
  visit(root);
  return found;
}

/** Translates a node and all under it. The nodes are collected first, as rebuilding a sentence replaces some. */
export function doNode(root: Node): void {
  const { elements, texts } = translatable(root);
  for (const el of elements) doEl(el);
  for (const text of texts) if (text.isConnected) doText(text);
}

function doText(node: Text): void {
  const parent = node.parentElement;
  if (!HAN.test(node.data) || !parent || isKept(parent) || mixed(parent)) return;
  const english = translate(node.data);
  if (english !== node.data) node.data = english;
}

function doEl(el: Element): void {
  for (const name of ATTRS) {
    const value = el.getAttribute(name);
    if (!value || !HAN.test(value) || isKept(el)) continue;
    const english = translate(value);
    if (english !== value) el.setAttribute(name, english);
  }
  if (isInput(el) && BUTTON_TYPES.includes(el.type) && HAN.test(el.value) && !isKept(el)) {
    el.value = translate(el.value);
  }
}

/** The dictionary key of an element that holds one sentence, with a hole for each inline element in it. */
export function sentenceKey(el: Element): string | undefined {
  const children = [...el.childNodes];
  const isInline = (node: Node) => isElement(node) && INLINE.has(node.tagName) && !node.querySelector(BLOCKS);
  if (children.length < 2 || !children.some(isKoreanText)) return undefined;
  if (!children.every((node) => isText(node) || isInline(node))) return undefined;
  let holes = 0;
  return squeeze(children.map((node) => (isText(node) ? node.data : `{${holes++}}`)).join(''));
}

/**
 * Rebuilds a sentence in English word order, if its key has an entry. The inline elements are moved, not copied, so
 * that their listeners stay.
 */
function mixed(el: Element): boolean {
  const key = sentenceKey(el);
  const english = key === undefined ? undefined : englishOfKey(key);
  if (english === undefined) return false;
  const inline = [...el.children];
  // Splitting at a pattern with a group puts the holes' numbers at the odd places.
  const pieces = english.split(HOLE).map((piece, i) => (i % 2 ? inline[Number(piece)] : piece));
  el.replaceChildren(...pieces.filter(Boolean));
  for (const child of inline) if (child.parentNode === el) doNode(child);
  return true;
}
