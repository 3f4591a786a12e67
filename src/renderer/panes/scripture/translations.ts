import type { Translation } from '../../../shared/scripture/bibles.ts';
import { languageName, parts } from '../../kit/texts.ts';

type Named = Pick<Translation, 'id' | 'abbreviation' | 'language'>;

/** The favourites first, in their own order. */
export function pickerOrder<Bible extends Named>(
  bibles: readonly Bible[],
  favourites: readonly string[],
): { bible: Bible; favourite: boolean }[] {
  const starred = favourites.flatMap((id) => bibles.find((bible) => bible.id === id) ?? []);
  const others = bibles.filter((bible) => !starred.includes(bible));
  return [...starred.map((bible) => ({ bible, favourite: true })), ...others.map((bible) => ({ bible, favourite: false }))];
}

/** With its language, unless that is English: "RV1909 · Spanish". */
export const bibleLabel = ({ abbreviation, language }: Named, locale: string): string =>
  parts(abbreviation, !/^(eng?(-.*)?)?$/i.test(language) && languageName(language, locale));

/** The id itself for a translation that is no longer here. */
export const abbreviationOf = (id: string, bibles: readonly Named[] = []): string =>
  bibles.find((bible) => bible.id === id)?.abbreviation ?? id;
