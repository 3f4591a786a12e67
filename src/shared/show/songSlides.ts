import { playOrder, SECTION_COLORS, type SongDraft } from '../library/songs.ts';
import type { ThemeDef } from '../library/themes.ts';
import { chordsFit, splitPages } from './songPages.ts';

/** A page of a section, as often as the section is sung. */
export interface SongPage {
  /** The section, how often it was sung before, and the page within it. */
  key: string;
  /** With the number of the page where the section has several. */
  label: string;
  /** The section. */
  group: string;
  color: string;
  text: string;
  chords?: string;
  translation?: string;
}

export function songSlides(song: Pick<SongDraft, 'sections' | 'arrangement'>): SongPage[] {
  const sung = new Map<string, number>();
  return playOrder(song).flatMap(({ label, type, text, chords, translation }) => {
    const occurrence = sung.get(label) ?? 0;
    sung.set(label, occurrence + 1);
    const pages = splitPages(text);
    const charts = chords && chordsFit(chords, text) ? splitPages(chords) : [];
    const translations = splitPages(translation ?? '');
    return pages.map((words, page): SongPage => {
      const [chart, translated] = [charts[page], translations[page]];
      return {
        key: `${label}#${occurrence}#${page}`,
        label: pages.length > 1 ? `${label} (${page + 1}/${pages.length})` : label,
        group: label,
        color: SECTION_COLORS[type],
        text: words,
        ...(chart && { chords: chart }),
        ...(translated && { translation: translated }),
      };
    });
  });
}

/** `index` is the slide's place in the whole song. */
export const showFooter = ({ footer }: ThemeDef, index: number): boolean =>
  footer.show === 'all' || (footer.show === 'first' && index === 0);

/** Null where there is no more to say than the title. */
export function songFooter(song: Pick<SongDraft, 'title' | 'author' | 'copyright' | 'ccliNumber'>): string | null {
  const { title, author, copyright, ccliNumber } = song;
  const notice = copyright && !copyright.startsWith('©') ? `© ${copyright}` : copyright;
  const parts = [title, author, notice, ccliNumber && `CCLI Song # ${ccliNumber}`].filter(Boolean);
  return parts.length > 1 ? parts.join(' · ') : null;
}
