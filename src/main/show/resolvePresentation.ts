/*
 * Turns a presentation into one slide for each of its pages, each with a background, an optional
 * film and its drawn elements. Media ids are exchanged for addresses through the one lookup passed
 * in, and the look supplies the transition and the fallback background.
 */
import { mainT } from '../../i18n/said.ts';
import type { Presentation } from '../../shared/library/presentations.ts';
import type { SlideElement } from '../../shared/library/slideDocs.ts';
import type { DrawnElement } from '../../shared/show/drawnSlides.ts';
import type { Look } from './looks.ts';
import { backgroundContent, type PresentFiles, videoContent } from './mediaContents.ts';
import { PLAIN_SLIDE, type Shown } from './shown.ts';

/**
 * A page with a background of its own never falls back to the look's: if that file is gone, the
 * layer is empty. A page without a film sets media to null, which clears the film of the page
 * before.
 */
export function resolvePresentation({ title, source, slides }: Presentation, look: Look, files: PresentFiles): Shown {
  const { transition } = look.def;
  return {
    title,
    subtitle: mainT()(source === 'pptx' ? 'describe.slidesPowerPoint' : 'describe.slides', { count: slides.length }),
    slides: slides.map(({ id, elements, background, notes, videoMediaId }, index) => {
      const film = files(videoMediaId);
      return {
        ...PLAIN_SLIDE,
        key: id,
        label: `${index + 1}`,
        text: elements.flatMap((element) => (element.type === 'text' && element.text ? element.text : [])).join('\n'),
        notes,
        layers: {
          background: background ? backgroundContent(background, files) : look.background,
          media: film && videoContent(film, 'contain', 'stop'),
          slide: { kind: 'slide', slide: { elements: elements.flatMap((element) => drawn(element, files)), transition } },
        },
      };
    }),
  };
}

/** A picture whose file is gone is left out. */
function drawn(element: SlideElement, files: PresentFiles): DrawnElement[] {
  if (element.type !== 'image') return [element];
  // The id is taken out and the address put in its place, since a drawn element carries
  // `mediaUrl`.
  const { mediaId, ...picture } = element;
  const file = files(mediaId);
  return file ? [{ ...picture, mediaUrl: file.url }] : [];
}
