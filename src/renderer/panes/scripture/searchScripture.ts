/*
 * Searches one translation or all of them and turns each hit into a group of one row under its own
 * heading, as the verse list draws it.
 */
import type { ScriptureHit, ScriptureSearch, TranslationHit } from '../../../shared/scripture/bibles.ts';
import { joinPassages } from '../../../shared/scripture/passages.ts';
import { parts } from '../../kit/texts.ts';
import { EVERY_VERSION, type Found } from './reading.ts';

type Hit = ScriptureHit & Partial<TranslationHit>;

export async function searchScripture(query: string, translation: string): Promise<Found> {
  const startedAt = performance.now();
  const search: Promise<ScriptureSearch<Hit>> =
    translation === EVERY_VERSION ? orv.bible.searchAll(query) : orv.bible.search(translation, query);
  const { kind, hits, passages = [] } = await search;
  // The index serves as key because one verse may be hit in several translations.
  const groups = hits.map(({ reference, abbreviation, ...row }, index) => ({
    key: String(index),
    heading: parts(reference, abbreviation),
    rows: [row],
  }));
  // Query and translation go back unchanged, so the caller can tell whether the result still fits.
  return { query, translation, kind, groups, passages: joinPassages(passages), ms: Math.round(performance.now() - startedAt) };
}
