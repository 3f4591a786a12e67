import { randomUUID } from 'node:crypto';
import type { PresentationCalls } from '../../bridge/calls/presentations.ts';
import type { Answers } from '../../bridge/calls.ts';
import { failure, mainT } from '../../i18n/said.ts';
import { cleanText } from '../../shared/library/cleaning.ts';
import { cleanPresentation } from '../../shared/library/presentations.ts';
import { givenText, givenTexts, leftOut } from './given.ts';
import { importPresentations } from './importPresentations.ts';
import type { Parts } from './parts.ts';

const MOST_FILES = 50;

export const presentationAnswers = (parts: Parts): Answers<PresentationCalls> => {
  const { backups, presentations, library } = parts;
  return {
    'presentations.list': (query) => presentations.list(cleanText(query, 200)),
    'presentations.get': (id) => {
      const presentation = presentations.get(givenText(id));
      if (!presentation) throw failure('errors.presentationGone');
      return presentation;
    },
    'presentations.save': (presentation) => library.savePresentation(cleanPresentation(presentation, randomUUID)),
    'presentations.remove': (id) => library.removePresentation(givenText(id)),
    'presentations.importPptx': async (given, keepVideo) => {
      const paths = Array.isArray(given) ? given : await choosePresentations(parts);
      const files = givenTexts(paths, MOST_FILES);
      if (files.length > 0) await backups.beforeImport(mainT()('backupMain.importingPowerPoint'));
      const { warnings, ...imported } = await importPresentations(parts, files, keepVideo === true);
      const [first] = warnings;
      if (first && imported.ids.length === 0) throw new Error(first);
      return { ...imported, warnings: [...warnings, ...leftOut(paths, MOST_FILES)] };
    },
  };
};

function choosePresentations({ desktop }: Parts): Promise<string[]> {
  const t = mainT();
  return desktop.chooseFiles({
    title: t('dialogsMain.importPowerPoint'),
    filters: [{ name: 'PowerPoint', endings: ['pptx'] }],
    several: true,
  });
}
