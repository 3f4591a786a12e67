import { mainT } from '../../i18n/said.ts';
import { cleanText, partOf } from '../../shared/library/cleaning.ts';
import { MOST_SECTIONS } from '../../shared/library/cleanSong.ts';

/** For the operator: how many sections a song has lost that was too long to be stored whole, if any. */
export function sectionsLeftOut(song: unknown): string[] {
  const { title, sections } = partOf(song);
  const count = Array.isArray(sections) ? sections.length - MOST_SECTIONS : 0;
  return count > 0 ? [mainT()('errors.sectionsLeftOut', { title: cleanText(title, 200), count, most: MOST_SECTIONS })] : [];
}
