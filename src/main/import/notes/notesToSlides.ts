import { mainT } from '../../../i18n/said.ts';
import { type Claude, ClaudeError } from '../../base/claude.ts';
import type { Clock } from '../../base/clock.ts';
import type { Asked } from '../../base/WorkerThread.ts';
import type { TextReader } from '../textReader.ts';
import type { SermonDeck } from './notesFromText.ts';
import { validateDeck } from './validateDeck.ts';

interface NotesResult {
  deck: SermonDeck;
  /** Who made the slides: the language model, or the program's own rules. */
  by: 'claude' | 'rules';
  /** For the operator. */
  warnings: string[];
  /** How long it took. */
  ms: number;
}

interface NotesNeeds {
  /** Null when the operator does not want it to read the notes. */
  claude: Claude | null;
  clock: Pick<Clock, 'now'>;
  reader: Pick<Asked<TextReader>, 'ask'>;
}

/** More characters are not sent to the language model. */
const MOST_SENT = 15_000;
const REQUEST = { label: 'sermon notes', maxTokens: 4096, timeoutMs: 15_000 };

const NOTES_SYSTEM = `You turn a preacher's sermon notes into slides that the congregation sees during the sermon.

Make, in the order of the notes:
- exactly one slide of kind "title", first: the title of the sermon as heading; speaker, series or date as body when the notes give them.
- one slide of kind "point" for each main point: the point in at most eight words as heading; up to four short lines with its key sub-points as body.
- one slide of kind "scripture" for each Bible passage that the notes cite, where they cite it: "reference" holds the reference and nothing else, such as "John 3:16-18", with the English name of the book; the heading is the same; the body holds the wording only when the notes quote it.
- slides of kind "text" only for an important statement that is not a point.

Use the notes' own words and language. Invent no points and no scriptures. A heading has fewer than 70 characters, a line of a body fewer than 110.

Answer with an object {"title": string, "slides": [{"kind": "title" | "point" | "scripture" | "text", "heading": string, "body": string, "reference": string}]}. Lines of a body are separated by line feeds; what a slide does not need is an empty string.`;

/** Slides from a preacher's notes. When the language model has no use of them, they are made by their own headings and points. */
export async function notesToSlides(text: string, { claude, clock, reader }: NotesNeeds): Promise<NotesResult> {
  const startedAt = clock.now();
  const t = mainT();
  const notes = text.trim();
  const made = (deck: SermonDeck, by: NotesResult['by'], warnings: string[]) => ({ deck, by, warnings, ms: clock.now() - startedAt });
  const byRules = async (reasons: string[]) => {
    const { deck, warnings } = await reader.ask('notesFromText', notes);
    return made(deck, 'rules', [...reasons, ...warnings]);
  };

  if (!notes) return byRules([t('notesMain.empty')]);
  if (!claude?.available()) return byRules([]);
  const books = await reader.ask('mentionedBooks', notes);
  const warnings = notes.length > MOST_SENT ? [t('notesMain.long', { count: MOST_SENT })] : [];
  try {
    const deck = await claude.json(NOTES_SYSTEM, notes.slice(0, MOST_SENT), validateDeck(books, warnings), REQUEST);
    return made(deck, 'claude', warnings);
  } catch (error) {
    if (error instanceof ClaudeError) return byRules([error.message]);
    throw error;
  }
}
