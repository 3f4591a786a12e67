import { cleanLyrics, sectionLyrics } from './cleanLyrics.ts';
import { readNotesFile } from './notes/extractNotesText.ts';
import { mentionedBooks } from './notes/findReferences.ts';
import { notesFromText } from './notes/notesFromText.ts';

/** Reads lyrics and sermon notes. Lives in a worker thread: a long text would hold up the show. */
export const textReader = { cleanLyrics, sectionLyrics, readNotesFile, notesFromText, mentionedBooks };
export type TextReader = typeof textReader;
