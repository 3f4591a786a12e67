import type { AiCalls } from '../../bridge/calls/ai.ts';
import type { Answers } from '../../bridge/calls.ts';
import { failure } from '../../i18n/said.ts';
import { cleanLines, cleanText } from '../../shared/library/cleaning.ts';
import { type Claude, ClaudeError } from '../base/claude.ts';
import { cleanupLyrics } from '../import/cleanupLyrics.ts';
import type { TextReader } from '../import/textReader.ts';
import { givenText } from './given.ts';
import { listeningAnswers } from './listening.ts';
import type { Parts } from './parts.ts';
import { addNotes } from './sermonNotes.ts';
import { speechModelAnswers } from './speech.ts';
import { thread } from './thread.ts';

/** Nobody answers, so whoever would ask works by his own rules. */
export const NO_CLAUDE: Claude = {
  available: () => false,
  json: () => Promise.reject(new ClaudeError((t) => t('aiMain.claudeUnavailable'))),
};

export const aiAnswers = (parts: Parts): Answers<AiCalls> => ({
  ...listeningAnswers(parts),
  ...speechModelAnswers(parts),
  'ai.cleanLyrics': (text, title, themeId) => {
    const theme = parts.themes.get(givenText(themeId)) ?? parts.themes.default();
    if (!theme) throw failure('errors.noThemeForLyrics');
    const reader = thread<TextReader>(parts, 'textRead');
    const options = { title: cleanText(title, 200), theme: theme.def, claude: cloudClaude(parts), reader };
    return cleanupLyrics(cleanLines(text, 50_000), options).finally(() => reader.stop());
  },
  'ai.translateSong': () => {
    throw failure('aiMain.translateNeedsClaude');
  },
  'ai.notesToSlides': (text) => addNotes(parts, cleanLines(text, 100_000), cloudClaude(parts)),
});

/** The language model, while the operator wants it to read what he pastes. */
const cloudClaude = ({ settings, claude }: Parts): Claude | null => (settings.get('ai.cloud') ? claude : null);
