import type { ItemDraft } from '../../../shared/library/serviceItems.ts';
import { formatVerses } from '../../../shared/scripture/references.ts';
import { excerpt } from '../../kit/speech/describe.ts';
import { BASE } from '../service/addToService.ts';
import { chosenPassage, chosenRows, type Reading, rowsOf } from './reading.ts';

const LONGEST_EXCERPT = 90;

/** What is chosen in the verse list, as it can be shown. */
export interface ChosenVerses {
  draft: Extract<ItemDraft, { type: 'scripture' }>;
  /** "John 3:16–18" */
  label: string;
  excerpt: string;
}

/** Null while nothing is chosen, or no passage. A verse that was found among all translations is shown in its own. */
export function chosenVerses(reading: Reading, main: string, second: string | null): ChosenVerses | null {
  const passage = chosenPassage(reading);
  if (!passage) return null;
  const rows = chosenRows(rowsOf(reading), reading.run);
  const [only, ...others] = rows;
  const translation = (others.length === 0 && only?.translation) || main;
  return {
    draft: { ...BASE, type: 'scripture', translation, passage, secondTranslation: second === translation ? null : second },
    label: formatVerses(passage),
    excerpt: excerpt(rows.map(({ text }) => text).join(' '), LONGEST_EXCERPT),
  };
}
