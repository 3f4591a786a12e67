import type { AiCalls } from '../../bridge/calls/ai.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { ListeningState } from '../../bridge/state/listening.ts';
import type { Slices } from '../../bridge/state.ts';
import { failure } from '../../i18n/said.ts';
import { type AbsentCalls, absentCalls, refuse } from './absentCalls.ts';

export const aiAnswers: Answers<AiCalls> = {
  // Nothing is heard, so there is nothing to take.
  'ai.take': () => {},
  'ai.dismiss': () => {},
  'ai.cleanLyrics': () => refuse('songEditor.cleanUp'),
  'ai.translateSong': () => {
    throw failure('aiMain.translateNeedsClaude');
  },
};

export const aiState: Slices<ListeningState> = {
  ai: () => ({ detections: [] }),
  suggestions: () => [],
};

export const absentAiCalls: AbsentCalls = {
  ...absentCalls('settings.tabAi', 'ai', 'version forgetVersion clear pause hold resumeAuto'),
  ...absentCalls('speechModels.title', 'ai', 'downloadModel cancelModel removeModel dismissModelOffer showModelsFolder'),
  ...absentCalls('notes.title', 'ai', 'notesToSlides'),
  'ai.recent': () => [],
};
