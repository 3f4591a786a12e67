import { apiBible, apiBibleReports, hostedBible } from '../base/serviceAddresses.ts';
import { ApiBible, type ApiBibleNeeds } from '../scripture/ApiBible.ts';
import { churchToken } from './cloud.ts';
import type { Parts } from './parts.ts';

/** The church's own key goes first, then the platform, for those who are signed in there. */
export function licensedSource({ keys, environment }: Parts): Pick<ApiBibleNeeds, 'access' | 'address'> | null {
  const key = keys.get('apiBible');
  if (key !== null) return { access: { key }, address: apiBible(environment) };
  return churchToken() === null ? null : { access: { token: churchToken }, address: hostedBible(environment) };
}

/**
 * To be called at the start and when `licensedSource` answers otherwise than before. Not more often: what was not reported yet of the texts
 * that were shown is lost with the source.
 */
export function chooseLicensed(parts: Parts): void {
  const { bibles, environment, db, clock, log } = parts;
  const chosen = licensedSource(parts);
  log.info(`Licensed Bibles come from ${chosen?.address ?? 'nowhere: there is no key, and nobody is signed in'}`);
  const needs = { reports: apiBibleReports(environment), db, clock, onTranslationsChanged: () => parts.publish('bibles') };
  // biome-ignore lint/correctness/useHookAtTopLevel: nothing of React is here
  bibles.useLicensed(chosen && new ApiBible({ ...chosen, ...needs }), 'bibleMain.hostedSignedOut');
  bibles.loadLicensed().catch((error) => log.warn(`The licensed Bibles could not be listed: ${error.message}`));
}
