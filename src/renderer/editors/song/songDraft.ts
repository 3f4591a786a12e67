import type { PlainKey } from '../../../i18n/keys.ts';
import type { Translator } from '../../../i18n/translator.ts';
import type { SectionType, SongDraft, SongSection } from '../../../shared/library/songs.ts';
import { moveItem, reorderTarget } from '../../kit/lists/reorder.ts';
import { id } from '../../kit/texts.ts';

/** A song while it is edited. Two sections may be called the same for a moment, so the order in which they are sung names them by their ids. */
export interface EditedSong extends Omit<SongDraft, 'sections' | 'arrangement'> {
  sections: EditedSection[];
  /** Empty while they are sung as they stand. */
  order: string[];
}
export interface EditedSection extends SongSection {
  id: string;
}

export const TYPE_NAMES: Record<SectionType, PlainKey> = {
  verse: 'songEditor.typeVerse',
  chorus: 'songEditor.typeChorus',
  'pre-chorus': 'songEditor.typePreChorus',
  bridge: 'songEditor.typeBridge',
  tag: 'songEditor.typeTag',
  intro: 'songEditor.typeIntro',
  outro: 'songEditor.typeOutro',
  other: 'songEditor.typeOther',
};

export function toEdited({ sections: given, arrangement, ...song }: SongDraft): EditedSong {
  const sections = given.map((section) => ({ ...section, id: id() }));
  return { ...song, sections, order: idsOf(sections, arrangement) };
}

export const toSong = ({ sections, order, ...song }: EditedSong): SongDraft => ({
  ...song,
  sections: sections.map(({ id: _id, ...section }) => section),
  arrangement: order.flatMap((wanted) => sections.find((section) => section.id === wanted)?.label ?? []),
});

export const idsOf = (sections: readonly EditedSection[], labels: readonly string[]): string[] =>
  labels.flatMap((label) => sections.find((section) => section.label === label)?.id ?? []);

export const newSong = (t: Translator): EditedSong =>
  withNewSection({ title: '', author: null, copyright: null, ccliNumber: null, themeId: null, sections: [], order: [] }, 'verse', t);

export const withNewSection = (song: EditedSong, type: SectionType, t: Translator): EditedSong => ({
  ...song,
  sections: [...song.sections, { id: id(), type, label: nextLabel(t, type, song.sections), text: '' }],
});

/** "Bridge", and "Bridge 2" when there is one; verses are counted from the first. */
export function nextLabel(t: Translator, type: SectionType, sections: readonly Pick<SongSection, 'label'>[]): string {
  const name = t(TYPE_NAMES[type]);
  const isFree = (wanted: string) => sections.every(({ label }) => label !== wanted);
  if (type !== 'verse' && isFree(name)) return name;
  const numbered = (n: number) => t('songEditor.numbered', { type: name, n });
  let n = type === 'verse' ? 1 : 2;
  while (!isFree(numbered(n))) n++;
  return numbered(n);
}

export const withSection = (song: EditedSong, changed: EditedSection): EditedSong => ({
  ...song,
  sections: song.sections.map((section) => (section.id === changed.id ? changed : section)),
});

export const withoutSection = (song: EditedSong, removed: string): EditedSong => ({
  ...song,
  sections: song.sections.filter((section) => section.id !== removed),
  order: song.order.filter((sung) => sung !== removed),
});

/** Null at the ends of the song. */
export function withSectionMoved(song: EditedSong, from: number, delta: number): EditedSong | null {
  const to = reorderTarget(from, delta, song.sections.length);
  return to === null ? null : { ...song, sections: moveItem(song.sections, from, to) };
}

/** What was found in pasted lyrics takes the place of all sections; what the operator typed over them stays. */
export function withFound(song: EditedSong, found: SongDraft): EditedSong {
  const { sections, order } = toEdited(found);
  return {
    ...song,
    title: song.title || found.title,
    author: song.author ?? found.author,
    copyright: song.copyright ?? found.copyright,
    ccliNumber: song.ccliNumber ?? found.ccliNumber,
    sections,
    order,
  };
}
