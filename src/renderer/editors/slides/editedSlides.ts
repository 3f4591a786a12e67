import { MOST_SLIDES, type Presentation } from '../../../shared/library/presentations.ts';
import { cleanBox, MOST_ELEMENTS, type SlideDoc, type SlideElement } from '../../../shared/library/slideDocs.ts';
import type { Box } from '../../kit/canvasKeys.ts';
import { moveItem, reorderTarget } from '../../kit/lists/reorder.ts';
import { uid } from '../../kit/texts.ts';
import { blankSlide } from './elements.ts';

export type SlidesDraft = Pick<Presentation, 'title' | 'themeId' | 'slides'>;

/**
 * A presentation while it is edited. Each step gives a new one, in which all that it did not touch stays the same object: so a hundred steps
 * take little memory, and only the slide that was changed is drawn again.
 */
export interface EditedSlides {
  draft: SlidesDraft;
  /** The latest last. */
  past: readonly SlidesDraft[];
  /** What was undone, the next to come back first. */
  future: readonly SlidesDraft[];
  /** Since it was opened. Undoing everything does not take that back. */
  changed: boolean;
  /** The place of the slide on the stage; there is always one. */
  current: number;
  /** An element of that slide; no other one counts. */
  chosenId: string | null;
  /** What is being typed on the stage, and into which element. It joins the presentation when the typing ends. */
  typed: { id: string; text: string } | null;
}

/** What a control of the editor does. */
export type SlidesStep = (edited: EditedSlides) => EditedSlides;

const MOST_STEPS = 100;
/** A copy stands beside what it was made of. */
const COPY_OFFSET = 40;

export const beginEditing = ({ title, themeId, slides }: SlidesDraft): EditedSlides => ({
  draft: { title, themeId, slides: slides.length > 0 ? slides : [blankSlide()] },
  past: [],
  future: [],
  changed: false,
  current: 0,
  chosenId: null,
  typed: null,
});

export function currentSlide({ draft, current }: EditedSlides): SlideDoc {
  const slide = draft.slides[current];
  if (!slide) throw new Error('There is no slide on the stage');
  return slide;
}

const elementOf = (edited: EditedSlides, wanted: string | null): SlideElement | undefined =>
  currentSlide(edited).elements.find(({ id }) => id === wanted);

export const chosenElement = (edited: EditedSlides): SlideElement | undefined => elementOf(edited, edited.chosenId);

/** One step of the history. */
export const withDraft = (edited: EditedSlides, patch: Partial<SlidesDraft>): EditedSlides => ({
  ...at(edited, { ...edited.draft, ...patch }),
  past: [...edited.past, edited.draft].slice(-MOST_STEPS),
  future: [],
  changed: true,
});

/** For what reports each movement of the pointer, as the browser's window for colours: a step is begun, and all that is picked belongs to it. */
export const beginStep = (edited: EditedSlides): EditedSlides => withDraft(edited, {});
export const goOnWith = (edited: EditedSlides, step: SlidesStep): EditedSlides => ({ ...step(edited), past: edited.past });

export function undo(edited: EditedSlides): EditedSlides {
  const draft = edited.past.at(-1);
  return draft ? { ...at(edited, draft), past: edited.past.slice(0, -1), future: [edited.draft, ...edited.future] } : edited;
}

export function redo(edited: EditedSlides): EditedSlides {
  const [draft, ...future] = edited.future;
  return draft ? { ...at(edited, draft), past: [...edited.past, edited.draft], future } : edited;
}

/** The slide on the stage keeps its place as far as there is one. */
const at = (edited: EditedSlides, draft: SlidesDraft): EditedSlides => ({
  ...edited,
  draft,
  current: Math.min(edited.current, draft.slides.length - 1),
});

export const chooseSlide = (edited: EditedSlides, current: number): EditedSlides => ({ ...edited, current, chosenId: null });

export const choose = (edited: EditedSlides, chosenId: string | null): EditedSlides => ({ ...edited, chosenId });

export const mayAddSlide = ({ draft }: EditedSlides): boolean => draft.slides.length < MOST_SLIDES;

/** After the one on the stage, and in its place there. */
export function withBlankSlide(edited: EditedSlides, blank: SlideDoc): EditedSlides {
  const next = edited.current + 1;
  return chooseSlide(withDraft(edited, { slides: edited.draft.slides.toSpliced(next, 0, blank) }), next);
}

export function withSlideCopied(edited: EditedSlides, index: number): EditedSlides {
  const { slides } = edited.draft;
  const copies = slides.slice(index, index + 1).map((slide) => ({ ...slide, id: uid(), elements: slide.elements.map(renamed) }));
  return withDraft(edited, { slides: slides.toSpliced(index + 1, 0, ...copies) });
}

/** The last one stays. */
export const withoutSlide = (edited: EditedSlides, index: number): EditedSlides =>
  edited.draft.slides.length > 1 ? withDraft(edited, { slides: edited.draft.slides.toSpliced(index, 1) }) : edited;

/** Null at the ends of the list. The moved slide is on the stage then. */
export function withSlideMoved(edited: EditedSlides, from: number, delta: number): EditedSlides | null {
  const { slides } = edited.draft;
  const to = reorderTarget(from, delta, slides.length);
  return to === null ? null : { ...withDraft(edited, { slides: moveItem(slides, from, to) }), current: to };
}

export function withSlide(edited: EditedSlides, patch: Partial<Omit<SlideDoc, 'id'>>): EditedSlides {
  return withDraft(edited, { slides: edited.draft.slides.with(edited.current, { ...currentSlide(edited), ...patch }) });
}

export const mayAddElement = (edited: EditedSlides): boolean => currentSlide(edited).elements.length < MOST_ELEMENTS;

/** On top of the others, and chosen. */
export const withNewElement = (edited: EditedSlides, element: SlideElement): EditedSlides =>
  choose(withSlide(edited, { elements: [...currentSlide(edited).elements, element] }), element.id);

export const withoutElement = (edited: EditedSlides, removed: string): EditedSlides =>
  choose(withSlide(edited, { elements: currentSlide(edited).elements.filter(({ id }) => id !== removed) }), null);

/** In the place of the one with its id, if that is still there. */
export function withElement(edited: EditedSlides, changed: SlideElement): EditedSlides {
  if (!elementOf(edited, changed.id)) return edited;
  const elements = currentSlide(edited).elements.map((element) => (element.id === changed.id ? changed : element));
  return withSlide(edited, { elements });
}

/** Held to what the library keeps: the screens show it where the stage does. */
export function withBox(edited: EditedSlides, id: string, box: Box): EditedSlides {
  const element = elementOf(edited, id);
  return element ? withElement(edited, { ...element, box: cleanBox(box) }) : edited;
}

const renamed = (element: SlideElement): SlideElement => ({ ...element, id: uid() });

export function copyOf(element: SlideElement): SlideElement {
  const { box } = element;
  return { ...renamed(element), box: cleanBox({ ...box, x: box.x + COPY_OFFSET, y: box.y + COPY_OFFSET }) };
}

/** Of a text only. */
export function beginTyping(edited: EditedSlides, id: string): EditedSlides {
  const element = elementOf(edited, id);
  return element?.type === 'text' ? { ...edited, chosenId: id, typed: { id, text: element.text } } : edited;
}

/** Whatever ends the typing, its words are kept; the second of two ends finds nothing to do. */
export function endTyping(edited: EditedSlides): EditedSlides {
  const { typed } = edited;
  if (!typed) return edited;
  const element = elementOf(edited, typed.id);
  const ended = { ...edited, typed: null };
  return element?.type === 'text' && element.text !== typed.text ? withElement(ended, { ...element, text: typed.text }) : ended;
}
