import { randomUUID } from 'node:crypto';
import type { PresentationCalls } from '../../bridge/calls/presentations.ts';
import type { Answers } from '../../bridge/calls.ts';
import { failure } from '../../i18n/said.ts';
import { cleanText } from '../../shared/library/cleaning.ts';
import { cleanPresentation } from '../../shared/library/presentations.ts';
import { refuse } from './absentCalls.ts';
import { givenText } from './given.ts';
import type { Parts } from './parts.ts';

export const presentationAnswers = ({ presentations, library }: Parts): Answers<PresentationCalls> => ({
  'presentations.list': (query) => presentations.list(cleanText(query, 200)),
  'presentations.get': (id) => {
    const presentation = presentations.get(givenText(id));
    if (!presentation) throw failure('errors.presentationGone');
    return presentation;
  },
  'presentations.save': (presentation) => library.savePresentation(cleanPresentation(presentation, randomUUID)),
  'presentations.remove': (id) => library.removePresentation(givenText(id)),
  'presentations.importPptx': () => refuse('dialogsMain.importPowerPoint'),
});
