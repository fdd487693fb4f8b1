import { readFileSync } from 'node:fs';
import { type ESTree, parseSync } from 'vite';
import { APP } from '../../src/base/app.ts';
import { HAN } from '../../src/i18n/dictionary.ts';

// Reads the Korean texts out of a source file, as a screen would show them: templates are filled in, once for every
// branch of the conditions and constants inside them.

type Node = ESTree.Node;

/** Stands for a value that is known only at run time. It is a number, so that every kind of hole takes it. */
export const VALUE = '987';
/** Above this many combinations, a template's branches are each tried once rather than with one another. */
const MAX_COMBINATIONS = 48;
/** Functions that return an <svg>, which is never part of a sentence. */
const PICTURES = ['icon', 'art', 'logo'];

export interface SourceText {
  readonly line: number;
  readonly text: string;
  readonly isMarkup: boolean;
}

/** One way in which an expression can turn out. `given` holds the conditions that it assumes, by their source code. */
interface Variant {
  readonly text: string;
  readonly given: Readonly<Record<string, boolean>>;
}

const plain = (text: string): Variant[] => [{ text, given: {} }];
const agree = (a: Variant, b: Variant) => Object.entries(a.given).every(([test, is]) => b.given[test] !== !is);

function concat(left: Variant[], right: Variant[]): Variant[] {
  const pairs = left.flatMap((a) => right.filter((b) => agree(a, b)).map((b) => [a, b]));
  const used = new Set<Variant>();
  const bringsNew = (pair: Variant[]) => pair.filter((side) => !used.has(side) && used.add(side)).length > 0;
  return (pairs.length > MAX_COMBINATIONS ? pairs.filter(bringsNew) : pairs).map(([a, b]) => ({
    text: a.text + b.text,
    given: { ...a.given, ...b.given },
  }));
}

const isNode = (value: unknown): value is Node => typeof value === 'object' && value !== null && 'type' in value;
const childrenOf = (node: Node): Node[] => Object.values(node).flat().filter(isNode);
const allUnder = (node: Node): Node[] => [node, ...childrenOf(node).flatMap(allUnder)];
const nameOf = (node: Node | null): string => (node?.type === 'Identifier' ? node.name : '');
const isHtml = (node: Node) => node.type === 'TaggedTemplateExpression' && nameOf(node.tag) === 'html';
const isSum = (node: Node) => node.type === 'BinaryExpression' && node.operator === '+';
const isText = (node: Node): boolean =>
  (node.type === 'Literal' && typeof node.value === 'string') ||
  node.type === 'TemplateLiteral' ||
  isHtml(node) ||
  (isSum(node) && childrenOf(node).some(isText));

/** The names of the functions in `code` that return markup. */
export function markupFunctions(code: string): string[] {
  const declared = /(?:function |const )(\w+)(?: = )?\((?:[^()]|\([^()]*\))*\)(?:: (?:Markup|Content)\b| =>\s+html`)/g;
  return [...code.matchAll(declared)].map(([, name]) => name);
}

class SourceFile {
  readonly #code: string;
  readonly #program: Node;
  readonly #markupFunctions: ReadonlySet<string>;
  /** The values of the constants whose name is declared only once in the file. */
  readonly #constants = new Map<string, Node>();
  readonly #names: Node[];
  /** The nodes that were read as a part of a longer text, and so are no text of their own. */
  readonly #inlined = new Set<Node>();

  constructor(path: string, sharedMarkupFunctions: readonly string[]) {
    this.#code = readFileSync(path, 'utf8');
    this.#program = parseSync(path, this.#code, { preserveParens: false }).program;
    this.#markupFunctions = new Set([...sharedMarkupFunctions, ...markupFunctions(this.#code)]);
    const nodes = allUnder(this.#program);
    this.#names = nodes.filter((node) => node.type === 'Identifier');
    const declarations = nodes.flatMap((node) => (node.type === 'VariableDeclaration' ? [node] : []));
    const parameters = nodes.flatMap((node) => ('params' in node ? (node.params as Node[]) : []));
    const bindings = declarations.flatMap((node) => node.declarations.map(({ id }) => id));
    const declared = [...bindings, ...parameters].flatMap(allUnder).map(nameOf);
    for (const { id, init } of declarations.flatMap((node) => (node.kind === 'const' ? node.declarations : []))) {
      const name = nameOf(id);
      if (name && init && declared.indexOf(name) === declared.lastIndexOf(name)) this.#constants.set(name, init);
    }
  }

  texts(): SourceText[] {
    const read = this.#read(this.#program);
    // A constant that is used only inside longer texts has been checked there.
    const pieces = [...this.#constants]
      .filter(([name]) => this.#isOnlyInlined(name))
      .flatMap(([, init]) => this.#branches(init));
    return read
      .filter(({ node }) => !pieces.includes(node))
      .flatMap(({ node, texts }) => {
        const line = this.#code.slice(0, node.start).split('\n').length;
        return texts.map((text) => ({ line, text, isMarkup: isHtml(node) }));
      });
  }

  #branches(node: Node): Node[] {
    if (node.type === 'ConditionalExpression')
      return [node.consequent, node.alternate].flatMap((n) => this.#branches(n));
    return node.type === 'LogicalExpression' ? [node.left, node.right].flatMap((n) => this.#branches(n)) : [node];
  }

  #isOnlyInlined(name: string): boolean {
    const uses = this.#names.filter((node) => nameOf(node) === name);
    const isExported = this.#code.includes(`export const ${name}`);
    return !isExported && uses.length > 1 && uses.filter((node) => !this.#inlined.has(node)).length === 1;
  }

  #read(node: Node, inside = new Set<Node>()): { node: Node; texts: string[] }[] {
    if (node.type === 'TSLiteralType') return [];
    // The first argument of `trAs` is shown only in Korean.
    if (node.type === 'CallExpression' && nameOf(node.callee) === 'trAs') return this.#read(node.arguments[1]);
    if (!isText(node) || inside.has(node)) return childrenOf(node).flatMap((child) => this.#read(child, inside));
    const parts = new Set<Node>();
    const variants = this.#variants(node, isHtml(node), parts, []);
    const texts = [...new Set(variants.map(({ text }) => text))].filter((text) => HAN.test(text));
    for (const part of parts) this.#inlined.add(part);
    return [{ node, texts }, ...childrenOf(node).flatMap((child) => this.#read(child, parts))];
  }

  /** Every way in which `node` can read. Adds the nodes that it has read to `parts`. */
  #variants(node: Node, inMarkup: boolean, parts: Set<Node>, constants: string[]): Variant[] {
    const read = (child: Node, markup = inMarkup) => this.#variants(child, markup, parts, constants);
    const assuming = (test: Node, is: boolean, variants: Variant[]) =>
      concat([{ text: '', given: { [this.#code.slice(test.start, test.end)]: is } }], variants);
    parts.add(node);
    switch (node.type) {
      case 'Literal':
        return plain(node.value === null || node.value === false ? '' : String(node.value));
      case 'TaggedTemplateExpression':
        return read(node.quasi);
      case 'TemplateLiteral':
        return node.quasis.reduce((before, { value }, i) => {
          const upToHole = concat(before, plain(value.cooked ?? ''));
          const inTag = /<[^>]*$/.test(upToHole[0]?.text ?? '');
          return i < node.expressions.length
            ? concat(upToHole, read(node.expressions[i], inMarkup && !inTag))
            : upToHole;
        }, plain(''));
      case 'ConditionalExpression':
        return [
          ...assuming(node.test, true, read(node.consequent)),
          ...assuming(node.test, false, read(node.alternate)),
        ];
      case 'LogicalExpression':
        if (node.operator !== '&&') return [...read(node.left), ...read(node.right)];
        return [...assuming(node.left, true, read(node.right)), ...assuming(node.left, false, plain(''))];
      case 'BinaryExpression':
        return isText(node) ? concat(read(node.left), read(node.right)) : plain(VALUE);
      case 'Identifier': {
        const value = constants.includes(node.name) ? undefined : this.#constants.get(node.name);
        return value ? this.#variants(value, inMarkup, parts, [...constants, node.name]) : plain(VALUE);
      }
      case 'CallExpression':
        return plain(inMarkup ? this.#callInMarkup(node) : VALUE);
      case 'MemberExpression':
        if (this.#code.slice(node.start, node.end) === 'APP.name') return plain(APP.name);
        return this.#tableValues(node)?.flatMap((value) => read(value)) ?? plain(VALUE);
      default:
        return plain(VALUE);
    }
  }

  /** For `table[key]`, where the table is an object of texts in this file: those texts. */
  #tableValues({ computed, object }: ESTree.MemberExpression): Node[] | undefined {
    const table = this.#constants.get(nameOf(object)) ?? object;
    if (!computed || table.type !== 'ObjectExpression') return undefined;
    const values = table.properties.map((entry) => (entry.type === 'Property' ? entry.value : entry));
    return values.length && values.every(isText) ? values : undefined;
  }

  #callInMarkup(call: ESTree.CallExpression): string {
    const name = nameOf(call.callee);
    if (PICTURES.includes(name)) return '<svg></svg>';
    return this.#markupFunctions.has(name) || allUnder(call).some(isHtml) ? `<span>${VALUE}</span>` : VALUE;
  }
}

/** The Korean texts of a TypeScript file. `sharedMarkupFunctions` names the imported functions that return markup. */
export const textsOf = (path: string, sharedMarkupFunctions: readonly string[]): SourceText[] =>
  new SourceFile(path, sharedMarkupFunctions).texts();
