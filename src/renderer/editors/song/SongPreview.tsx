/*
 * Draws the pages of a song as slides in its theme and shows them in a grid. The pages come ready
 * from the editor; the theme is looked up here, and the credits are added to the slides on which
 * the theme wants them. The selection is local and changes nothing in the song.
 */
import { useMemo, useState } from 'react';
import type { ThemeDef } from '../../../shared/library/themes.ts';
import type { ResolvedSlide } from '../../../shared/show/showState.ts';
import { type SongPage, showFooter, songFooter } from '../../../shared/show/songSlides.ts';
import { textSlide, translatedSlide } from '../../../shared/show/textSlides.ts';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { SlideGrid } from '../../live/SlideGrid.tsx';
import { backgroundLayer, themeFor } from '../../live/themeLayers.ts';
import type { EditedSong } from './songDraft.ts';

/** The song's slides in its theme. Choosing one only marks it. */
export function SongPreview({ song, pages }: { song: EditedSong; pages: readonly SongPage[] }) {
  const t = useT();
  const themes = useStudio(({ state }) => state?.themes) ?? [];
  const theme = themeFor(themes, song.themeId);
  // Not reset when the song gets shorter, so it is limited where it is used: with 11 selected and
  // 5 slides left, slide 4 is marked.
  const [selected, select] = useState(0);
  const footer = songFooter(song);
  // Undefined without a theme, and then nothing is drawn.
  const slides = useMemo(() => theme && pages.map((page, index) => drawn(page, index, theme.def, footer)), [pages, theme, footer]);
  if (!slides) return null;
  return (
    <SlideGrid label={t('songEditor.songSlides')} slides={slides} selected={Math.min(selected, slides.length - 1)} onSelect={select} />
  );
}

function drawn({ translation, ...page }: SongPage, index: number, theme: ThemeDef, credits: string | null): ResolvedSlide {
  const footer = showFooter(theme, index) ? credits : null;
  // An empty translation counts as none, so a field that was just opened doesn't change the slide
  // yet.
  const slide = translation ? translatedSlide(theme, page.text, translation, footer) : textSlide(theme, page.text, footer);
  return { ...page, notes: '', layers: { background: backgroundLayer(theme.background), slide: { kind: 'slide', slide } } };
}
