/*
 * Removes a translation after a question. A refusal or an empty answer from the removal ends it
 * without a notice.
 */
import type { CatalogueEntry } from '../../../shared/scripture/bibles.ts';
import { ask } from '../../kit/modals/questions.ts';
import { act, notify } from '../../kit/studio.ts';
import { parts } from '../../kit/texts.ts';
import { getT } from '../../kit/useT.ts';

/** From this computer, when the operator agrees. */
export async function removeBible({ id, abbreviation, name }: CatalogueEntry): Promise<void> {
  if (!(await ask((t) => t('bibleLibrary.removeConfirm', { name: parts(abbreviation, name) })))) return;
  const removed = await act(() => orv.bible.remove(id));
  if (!removed) return;
  // The notice has other words when 'default' is among what fell back.
  const said = removed.fellBack.includes('default') ? 'bibleLibrary.removedDefault' : 'bibleLibrary.removed';
  notify(getT()(said, { name: abbreviation }));
}
