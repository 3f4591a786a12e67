/*
 * Has a language model translate the lyrics of a song and puts the result beside the original,
 * line for line. Sections and lines are matched by their place alone: `translateSong` splits the
 * text, `validateTranslation` holds the answer against that same split, and the lines are then
 * joined again. Labels in the answer are not looked at.
 */
import { isRecord, withLineFeeds } from '../../../shared/library/cleaning.ts';
import { SONG_LANGUAGES } from '../../../shared/library/songLanguages.ts';
import type { SongSection } from '../../../shared/library/songs.ts';
import type { Claude } from '../../base/claude.ts';

const MOST_TOKENS = 8000;
const TOKENS_AROUND = 600;
/**
 * A song of 1000 characters may take 600 + 1200 = 1800 tokens; from about 6170 characters on, the
 * limit of 8000 holds.
 */
const TOKENS_PER_CHARACTER = 1.2;

const SONG_TRANSLATE_SYSTEM = `You translate the lyrics of worship songs that a church projects, so that people can sing them or follow them in another language.

You get an object {"language": string, "sections": [{"label": string, "lines": [string]}]}. Translate every line into that language.

Answer with an object {"sections": [{"label": string, "lines": [string]}]}: the same sections in the same order, and in each exactly one translated line for every line that you were given, in the same order. An empty line stays an empty string.

Translate faithfully and naturally, in the manner of that language's hymn books: singable, reverent, plain. Write names and words of worship such as Jesus, Hallelujah, Hosanna and Amen as that language usually writes them. Add nothing to the lyrics, neither notes nor explanations.`;

interface SentSection {
  label: string;
  lines: string[];
}

/** The sections with a translation, line for line. The language is a code such as `yo`. Fails with a `ClaudeError`. */
export async function translateSong(claude: Claude, sections: readonly SongSection[], language: string): Promise<SongSection[]> {
  // Blank lines stay in the list, so that the places in the answer match those in the text.
  const sent = sections.map(({ label, text }) => ({ label, lines: withLineFeeds(text).split('\n') }));
  const characters = sent.reduce((sum, { lines }) => sum + lines.join(' ').length, 0);
  // A code that the list does not know is sent as it is.
  const question = JSON.stringify({ language: SONG_LANGUAGES.get(language) ?? language, sections: sent });
  const translated = await claude.json(SONG_TRANSLATE_SYSTEM, question, validateTranslation(sent), {
    label: 'song translation',
    maxTokens: Math.min(MOST_TOKENS, TOKENS_AROUND + Math.ceil(TOKENS_PER_CHARACTER * characters)),
    timeoutMs: 45_000,
    maxRetries: 1,
  });
  // Copies are returned, so the caller's sections stay unchanged; an earlier translation is
  // replaced, chords are kept.
  return sections.map((section, index) => ({ ...section, translation: translated[index]?.join('\n') ?? '' }));
}

/** Null unless there is a line for each line. */
const validateTranslation =
  (sent: readonly SentSection[]) =>
  (answer: unknown): string[][] | null => {
    const given: unknown = isRecord(answer) ? answer.sections : null;
    if (!Array.isArray(given) || given.length !== sent.length) return null;
    const sections: string[][] = [];
    for (const [index, { lines }] of sent.entries()) {
      const translated: unknown = isRecord(given[index]) ? given[index].lines : null;
      // One line too many or too few would shift all that follow, so the whole answer is refused.
      if (!Array.isArray(translated) || translated.length !== lines.length) return null;
      if (!translated.every((line) => typeof line === 'string')) return null;
      // A blank line stays blank whatever the model wrote for it. Line feeds within a translated
      // line become spaces, since `join` would otherwise make two lines of it.
      sections.push(translated.map((line, place) => (lines[place]?.trim() ? line.replace(/\s+/g, ' ').trim() : '')));
    }
    return sections;
  };
