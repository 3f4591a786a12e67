/*
 * Turns an unknown value into a song that can be stored, or throws the first fault it meets. Title
 * and sections can refuse the song; the other fields fall back to null, an empty text or a
 * default. Sections are cleaned before the arrangement, because its entries are kept only if they
 * equal a cleaned label.
 */
import { failure } from '../../i18n/said.ts';
import { chordsFit } from '../show/songPages.ts';
import { cleanChoice, cleanLines, cleanOptionalText, cleanText, partOf } from './cleaning.ts';
import { SECTION_TYPES, type SongDraft, type SongSection } from './songs.ts';

export const MOST_SECTIONS = 100;
/**
 * Labels and arrangement entries are cut to the same length, so a name of 70 characters still
 * matches its section.
 */
const LONGEST_LABEL = 60;
const LONGEST_ARRANGEMENT = 200;

/** As typed, imported or sent by the church's library. Says what is wrong with a song that cannot be stored. */
export function cleanSong(value: unknown): SongDraft {
  // What is no record reads as an empty one and so fails for its title.
  const given = partOf(value);
  const title = cleanText(given.title, 200);
  if (!title) throw failure('errors.songNeedsTitle');
  const sections = cleanSections(given.sections);
  return {
    ...(typeof given.id === 'string' && { id: given.id }),
    title,
    author: cleanOptionalText(given.author, 200),
    copyright: cleanOptionalText(given.copyright, 300),
    ccliNumber: cleanText(given.ccliNumber, 20).replace(/\D/g, '') || null,
    themeId: typeof given.themeId === 'string' ? given.themeId : null,
    sections,
    arrangement: cleanArrangement(given.arrangement, sections),
  };
}

/** The first fault in the order of the song is told. */
function cleanSections(value: unknown): SongSection[] {
  // Shared by all sections of one song, to find a label used twice.
  const labels = new Set<string>();
  // Sections past the limit are dropped unread, so a fault in them refuses nothing.
  const sections = Array.isArray(value) ? value.slice(0, MOST_SECTIONS).map((section) => cleanSection(section, labels)) : [];
  if (sections.length === 0) throw failure('errors.songNoSections');
  return sections;
}

function cleanSection(value: unknown, taken: Set<string>): SongSection {
  const given = partOf(value);
  const label = cleanText(given.label, LONGEST_LABEL);
  if (!label) throw failure('errors.sectionNeedsLabel');
  // Compared after trimming and cutting: " Verse 1 " and "Verse 1" are the same label.
  if (taken.has(label)) throw failure('errors.sectionTwice', { label });
  taken.add(label);

  const text = cleanLines(given.text, 10_000);
  const chords = cleanLines(given.chords, 20_000);
  const translation = cleanLines(given.translation, 10_000);
  // Both sides have had their line ends made alike by now. Blank chords count as none and are not
  // compared.
  if (chords.trim() && !chordsFit(chords, text)) throw failure('errors.chordsMismatch', { label });
  return {
    label,
    type: cleanChoice(given.type, SECTION_TYPES, 'other'),
    text,
    ...(chords.trim() && { chords }),
    ...(translation.trim() && { translation }),
  };
}

/** Cut only when what no section is called is gone. */
const cleanArrangement = (value: unknown, sections: SongSection[]): string[] =>
  (Array.isArray(value) ? value : [])
    .map((label) => cleanText(label, LONGEST_LABEL))
    .filter((label) => sections.some((section) => section.label === label))
    .slice(0, LONGEST_ARRANGEMENT);
