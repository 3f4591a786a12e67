import { failure } from '../../i18n/said.ts';
import { cleanList, cleanText, partOf } from './cleaning.ts';
import { cleanSlideDoc, type SlideDoc } from './slideDocs.ts';

export interface Presentation {
  id: string;
  title: string;
  /** Made here, or imported from PowerPoint. */
  source: 'editor' | 'pptx';
  /** Null shows it in the default theme. */
  themeId: string | null;
  slides: SlideDoc[];
  updatedAt: string;
}

export interface PresentationSummary extends Pick<Presentation, 'id' | 'title' | 'source'> {
  slideCount: number;
}

export const MOST_SLIDES = 500;
/** In characters. */
export const LONGEST_TITLE = 200;

/** As the operator saves it; without an id it is a new one. `newId` names the slides and elements that have no id yet. */
export function cleanPresentation(
  value: unknown,
  newId: () => string,
): Pick<Presentation, 'title' | 'themeId' | 'slides'> & { id?: string } {
  const given = partOf(value);
  const title = cleanText(given.title, LONGEST_TITLE);
  if (!title) throw failure('errors.presentationNeedsTitle');
  return {
    ...(typeof given.id === 'string' && { id: given.id }),
    title,
    themeId: typeof given.themeId === 'string' ? given.themeId : null,
    slides: cleanList(given.slides, MOST_SLIDES, (slide) => {
      const { id } = partOf(slide);
      return { id: typeof id === 'string' && id ? id : newId(), ...cleanSlideDoc(slide, newId) };
    }),
  };
}
