import { mainT } from '../../../i18n/said.ts';
import { cleanChoice, isRecord } from '../../../shared/library/cleaning.ts';
import { formatReference, parseReference } from '../../../shared/scripture/references.ts';
import { cleanString } from '../../base/cleanString.ts';
import type { NotesSlide, SermonDeck } from './notesFromText.ts';
import { limitBody, NOTES_LIMITS, slidesLeftOut } from './slideTexts.ts';

/**
 * For the deck that a language model has made of notes; null when it is of no use. `books` are those that the notes name: no other
 * passage stays, so that none is made up. `warnings` takes what was left out.
 */
export const validateDeck =
  (books: ReadonlySet<string>, warnings: string[]) =>
  (answer: unknown): SermonDeck | null => {
    if (!isRecord(answer) || !Array.isArray(answer.slides)) return null;
    const slides: NotesSlide[] = [];
    warnings.push(...slidesLeftOut(answer.slides));
    for (const entry of answer.slides.slice(0, NOTES_LIMITS.slides)) {
      const slide = cleanSlide(entry);
      if (slide?.kind !== 'scripture') {
        if (slide) slides.push(slide);
        continue;
      }
      const [ref] = parseReference(slide.heading) ?? [];
      if (ref && books.has(ref.start.book)) slides.push({ ...slide, heading: formatReference(ref), ref });
      else warnings.push(mainT()('notesMain.scriptureLeftOut', { ref: slide.heading.slice(0, 40) }));
    }

    const first = slides.find(({ kind }) => kind === 'title');
    const title = cleanString(answer.title, NOTES_LIMITS.title) || first?.heading;
    if (!title || slides.every(({ kind }) => kind === 'title')) return null;
    const opening: NotesSlide = first ?? { kind: 'title', heading: title, body: '' };
    return { title, slides: [opening, ...slides.filter((slide) => slide !== opening)] };
  };

/** The heading of a passage is its reference as the model wrote it. */
function cleanSlide(entry: unknown): NotesSlide | null {
  const given = isRecord(entry) ? entry : {};
  const kind = cleanChoice(given.kind, ['title', 'point', 'scripture', 'text'], null);
  const heading = cleanString(given.heading, NOTES_LIMITS.heading);
  const body = limitBody(cleanString(given.body, 2 * NOTES_LIMITS.body, 'keepLines'));
  if (kind === 'scripture') return { kind, heading: cleanString(given.reference, 80) || heading, body };
  return kind && (heading || body) ? { kind, heading, body } : null;
}
