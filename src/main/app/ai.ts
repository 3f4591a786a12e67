import type { AiCalls } from '../../bridge/calls/ai.ts';
import type { Answers } from '../../bridge/calls.ts';
import { failure } from '../../i18n/said.ts';
import { cleanLines, cleanText } from '../../shared/library/cleaning.ts';
import { cleanSong } from '../../shared/library/cleanSong.ts';
import { cleanupLyrics } from '../import/cleanupLyrics.ts';
import type { TextReader } from '../import/textReader.ts';
import { translateSong } from '../listening/claude/translateSong.ts';
import { cloudClaude } from './claude.ts';
import { givenText } from './given.ts';
import { listeningAnswers } from './listening.ts';
import type { Parts } from './parts.ts';
import { addNotes } from './sermonNotes.ts';
import { speechModelAnswers } from './speech.ts';
import { thread } from './thread.ts';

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
  'ai.translateSong': (sections, language) => {
    // One that is away for a moment says so itself.
    if (!parts.claude.configured) throw failure('aiMain.translateNeedsClaude');
    const song = cleanSong({ title: 'Song', sections });
    return translateSong(parts.claude, song.sections, typeof language === 'string' ? cleanText(language, 10) : 'yo');
  },
  'ai.notesToSlides': (text) => addNotes(parts, cleanLines(text, 100_000), cloudClaude(parts)),
});
