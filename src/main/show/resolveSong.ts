/*
 * Turns a song into slides, one for each page that `songSlides` gives, with the credits only where
 * the theme wants them.
 */
import { mainT } from '../../i18n/said.ts';
import type { Song } from '../../shared/library/songs.ts';
import { showFooter, songFooter, songSlides } from '../../shared/show/songSlides.ts';
import { type Look, wordLayers } from './looks.ts';
import type { Shown } from './shown.ts';

export function resolveSong(song: Song, look: Look): Shown {
  const { title, author, ccliNumber } = song;
  const footer = songFooter(song);
  return {
    title,
    subtitle: [author, ccliNumber && `CCLI ${ccliNumber}`].filter(Boolean).join(' · ') || mainT()('describe.song'),
    slides: songSlides(song).map(({ translation, ...page }, index) => {
      // A template has one body, so the translation goes below the text there; a plain slide gets
      // the two separately to style them apart.
      const body = translation ? `${page.text}\n${translation}` : page.text;
      const credits = showFooter(look.def, index) ? footer : null;
      const layers = wordLayers(look, { text: page.text, translation }, credits, { label: title, sublabel: author, body });
      return { ...page, notes: '', layers };
    }),
  };
}
