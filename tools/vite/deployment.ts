/*
 * Gives every deployment setting a strict pattern and a phrase for it, and turns each mismatch
 * into a sentence. Once Vite has resolved its configuration, the plugin reads the settings from
 * `env` and throws all the faults as one error, so that they can be mended together. Settings that
 * are not set pass.
 */
import type { Plugin } from 'vite';
import { type Deployment, readDeployment, VARIABLES } from '../../src/base/deployment.ts';

/**
 * The description completes the sentence "… must be …" in `faultsOf`.
 */
type Format = readonly [pattern: RegExp, description: string];

/**
 * A slash at the end is refused too, because the pages append paths that begin with one.
 */
const origin: Format = [/^https?:\/\/[a-z\d.-]+(:\d+)?$/, 'an origin such as https://example.org, without a path'];
const hex = (digits: number): Format => [
  new RegExp(`^[\\da-f]{${digits}}$`),
  `${digits} lower-case hexadecimal digits`,
];
/**
 * Each part needs a character: "a|b" passes, "a||b" and "a|" do not.
 */
const lines: Format = [/^[^|]{1,80}(\|[^|]{1,80})*$/, 'lines of at most 80 characters, separated by "|"'];
const adUnit: Format = [/^ca-app-pub-\d+\/\d+$/, 'a unit id, ca-app-pub-…/…'];
const adSlot: Format = [/^\d{6,20}$/, 'a slot id of 6 to 20 digits'];

/** Settings end up in file names, addresses and the content policy, so each has a strict format. */
const FORMATS: Readonly<Record<keyof Deployment, Format>> = {
  origin,
  contact: [/^[\w.+-]+@[\w.-]+$/, 'an e-mail address'],
  apk: [/\.apk$/, 'the path of an .apk file'],
  apkNotes: lines,
  apkNotesEn: lines,
  storePage: [/^https:\/\/\S+$/, 'an https address'],
  portalToken: hex(40),
  searchEngineToken: hex(16),
  ownershipToken: hex(32),
  adApp: [/^ca-app-pub-\d+~\d+$/, 'an app id, ca-app-pub-…~…'],
  adRewarded: adUnit,
  adInterstitial: adUnit,
  adRevive: adUnit,
  webAdClient: [/^ca-pub-\d{10,20}$/, 'a publisher id, ca-pub- and 10 to 20 digits'],
  webAdScript: [/^https?:\/\/[a-z\d.-]+(:\d+)?\/[\w./-]+$/, 'the address of a script, without a query'],
  webAdBreaks: [/^on$/, '"on" or empty'],
  webAdRail: adSlot,
  webAdHome: adSlot,
  webAdResult: adSlot,
  zoneOrigin: origin,
  zoneNative: hex(32),
  zoneHome: hex(32),
  zoneGuide: hex(32),
  zoneMobile: hex(32),
  zoneRail: hex(32),
  zoneRailLeft: hex(32),
  adOrigins: [/^(https?:\/\/(\*\.)?[a-z\d.-]+(:\d+)?( +|$))+$/, 'origins separated by spaces'],
};

/** One sentence for each setting that is set but malformed. */
export const faultsOf = (deployment: Deployment): string[] =>
  (Object.keys(FORMATS) as (keyof Deployment)[]).flatMap((setting) => {
    const [pattern, description] = FORMATS[setting];
    const value = deployment[setting];
    // An empty value counts as not set. `flatMap` drops the empty array and keeps the sentence as
    // one entry.
    return !value || pattern.test(value) ? [] : `${VARIABLES[setting]} must be ${description}, but is "${value}".`;
  });

/** Stops a build whose deployment settings are malformed. */
export const checkDeployment = (): Plugin => ({
  name: 'check-deployment',
  configResolved({ env }) {
    const faults = faultsOf(readDeployment(env));
    if (faults.length) throw new Error(faults.join('\n'));
  },
});
