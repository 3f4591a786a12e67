/*
 * Gathers the text work on notes in one object, whose type follows its functions.
 */
import { readNotesFile } from './extractNotesText.ts';
import { mentionedBooks } from './findReferences.ts';
import { notesFromText } from './notesFromText.ts';

/** Lives in a worker thread. */
export const notesReader = { readNotesFile, notesFromText, mentionedBooks };
export type NotesReader = typeof notesReader;
