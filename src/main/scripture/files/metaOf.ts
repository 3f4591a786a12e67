/*
 * Turns unchecked values into a BibleMeta, or throws a BibleImportError whose code names the first
 * field that fails, in the order abbreviation, name, language, license.
 */
import { cleanLine } from '../../../shared/library/cleaning.ts';
import { BibleImportError } from './BibleImportError.ts';
import type { BibleMeta } from './parsedBible.ts';

/** Checks what a file says about its translation. */
export function metaOf(given: { readonly [K in keyof BibleMeta]?: unknown }): BibleMeta {
  // The pattern below would accept a blank at the end.
  const abbreviation = cleanLine(given.abbreviation, 16).trimEnd();
  if (!/^[\p{L}\p{N}][\p{L}\p{N} ._-]*$/u.test(abbreviation)) throw new BibleImportError('meta-abbreviation');
  const name = cleanLine(given.name, 160);
  if (!name) throw new BibleImportError('meta-name');
  // A blank language becomes "und", which passes the pattern; "pt_BR" passes too and is returned
  // as "pt-BR".
  const language = cleanLine(given.language, 20) || 'und';
  if (!/^[a-z]{2,3}([-_][a-z\d]{2,8})*$/i.test(language)) throw new BibleImportError('meta-language');
  const license = cleanLine(given.license, 1000);
  if (!license) throw new BibleImportError('meta-license');
  return {
    abbreviation,
    name,
    language: language.replaceAll('_', '-'),
    license,
    source: cleanLine(given.source, 200) || null,
    edition: cleanLine(given.edition, 200) || null,
  };
}
