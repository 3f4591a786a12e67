/*
 * Turns a preacher's notes into items of a service. The text, pasted or read from a chosen file,
 * becomes a deck of slides, each slide becomes a cleaned item, and all items are added in one step
 * that can be undone as a whole. The service is fixed at the beginning, and the thread that reads
 * text lives only as long as the call.
 */
import type { AddedNotes } from '../../bridge/calls/ai.ts';
import { failure, later, mainT } from '../../i18n/said.ts';
import { cleanItem } from '../../shared/library/cleanItem.ts';
import { cleanText } from '../../shared/library/cleaning.ts';
import type { ItemDraft } from '../../shared/library/serviceItems.ts';
import type { Claude } from '../base/claude.ts';
import type { Asked } from '../base/WorkerThread.ts';
import type { NotesSlide } from '../import/notes/notesFromText.ts';
import { notesToSlides } from '../import/notes/notesToSlides.ts';
import type { TextReader } from '../import/textReader.ts';
import type { Parts } from './parts.ts';
import { serviceId } from './services.ts';
import { thread } from './thread.ts';

const NOTES_EXTENSIONS = ['docx', 'txt', 'md', 'rtf'];

/** Puts slides from a preacher's notes at the end of the open service. Without pasted notes the operator chooses a file. */
export async function addNotes(parts: Parts, pasted: string, claude: Claude | null): Promise<AddedNotes | null> {
  // The operator may open another one before the slides are there.
  const service = serviceId(parts);
  const reader = thread<TextReader>(parts, 'textRead');
  try {
    const text = pasted.trim() ? pasted : await chosenNotes(parts, reader);
    if (text === null) return null;
    // Checked only once there is text, so a cancelled dialog gives null rather than an error even
    // when no service is open.
    if (service === null) throw failure('errors.createServiceFirst');

    const { deck, ...told } = await notesToSlides(text, { claude, clock: parts.clock, reader });
    const { title, slides } = deck;
    const translation = parts.settings.get('bible.translation');
    const items = slides.map((slide) => cleanItem(itemOf(slide, translation)));
    // Comes after the slides are made, so notes that fail cause no backup, and before the items
    // are added, so the backup is of the library without them.
    await parts.backups.beforeImport(mainT()('backupMain.notesSlides'));
    parts.library.addItems(service, items, later('history.notesSlides', { title }), null);
    return { title, slides: items.length, ...told };
  } finally {
    // Runs on cancelling and on errors too, so the thread does not outlive the call.
    reader.stop();
  }
}

/** Null when the operator cancels. */
async function chosenNotes({ desktop }: Parts, reader: Asked<TextReader>): Promise<string | null> {
  const t = mainT();
  const filters = [{ name: t('dialogsMain.notesFiles'), endings: NOTES_EXTENSIONS }];
  const [path] = await desktop.chooseFiles({ title: t('dialogsMain.sermonNotes'), filters, several: false });
  return path === undefined ? null : reader.ask('readNotesFile', path);
}

/**
 * A slide with a reference becomes a scripture item that takes its text from the translation. Any
 * other becomes an announcement titled by its heading or, without one, by the first line of its
 * body, cut to 60 characters.
 */
function itemOf({ heading, body, ref }: NotesSlide, translation: string): ItemDraft {
  const look = { themeId: null, advanceEverySec: null };
  if (ref) return { ...look, type: 'scripture', translation, passage: ref, secondTranslation: null };
  const [firstLine = ''] = body.split('\n', 1);
  // An empty heading or body is dropped before joining, so the text has no blank line at its start
  // or end.
  const text = [heading, body].filter(Boolean).join('\n');
  return { ...look, type: 'announcement', title: heading || cleanText(firstLine, 60), text };
}
