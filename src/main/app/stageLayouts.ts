import type { StageLayoutCalls } from '../../bridge/calls/stageLayouts.ts';
import type { Answers } from '../../bridge/calls.ts';
import { cleanSavedStageLayout } from '../../shared/library/stageLayouts.ts';
import { givenText } from './given.ts';
import type { Parts } from './parts.ts';

export const stageLayoutAnswers = ({ library }: Parts): Answers<StageLayoutCalls> => ({
  'stageLayouts.save': (layout) => library.saveStageLayout(cleanSavedStageLayout(layout)),
  'stageLayouts.remove': (id) => library.removeStageLayout(givenText(id)),
});
