import { cleanLine, isRecord } from '../../../shared/library/cleaning.ts';
import { CAPTION_LANGUAGES, type CaptionLanguage, type CaptionLine } from '../../../shared/listening/captions.ts';
import { type Claude, ClaudeError } from '../../base/claude.ts';
import { cleanString } from '../../base/cleanString.ts';
import type { Clock, Stop } from '../../base/clock.ts';
import type { Log } from '../../base/log.ts';

/** Lines that come so soon after one another are translated together, if there are not too many. */
const BATCH_MS = 500;
const MOST_LINES = 6;
/** More at once would take longer. */
const LANGUAGES_PER_REQUEST = 2;
const LONGEST_LINE = 500;
/** Earlier lines that are sent along, so that "he" stays the same person. */
const CONTEXT_LINES = 3;
/** Refrains and Amens come again. */
const MOST_KEPT = 4000;
const TIMEOUT_MS = 4000;

const LANGUAGE_NAMES: Record<CaptionLanguage, string> = {
  es: 'Spanish',
  fr: 'French',
  pt: 'Portuguese',
  ar: 'Arabic (Modern Standard)',
  hi: 'Hindi (Devanagari script)',
  yo: 'Yoruba (with tone marks)',
  ig: 'Igbo (with tone marks where standard)',
  ha: 'Hausa',
};

const TRANSLATE_SYSTEM = `You translate the live captions of a Christian church service (sermon, prayers, announcements) from English.

You get an object {"translate_to": [code], "languages": {code: name}, "previous_lines": [string], "lines": [string]}. Translate every line of "lines" into every language of "translate_to". "previous_lines" came before them: they only keep the meaning and the pronouns consistent and are not translated. A line may be a piece of a sentence that goes on in the next one: translate it as a piece and do not complete it.

Use the words that churches of each language use: the names of Bible books and people as its Bibles write them, its usual word for God where the speaker says Lord, and Amen and Hallelujah as its churches write them. For example:
- es: Mateo, Señor
- fr: Matthieu, Seigneur
- pt: Mateus, Senhor
- ar: متى, الرب
- hi: मत्ती, प्रभु
- yo: Mátíù, Olúwa
- ig: Matiu, Onyenwe anyị
- ha: Matiyu, Ubangiji

Bible references stay in numbers. Write briefly and naturally, to be read on a screen, without explanations or notes.

Answer with an object {"lines": [{code: string}]}: one object for each line, in the same order, with its translation under the code of each language.`;

export interface CaptionTranslatorNeeds {
  clock: Clock;
  log: Pick<Log, 'inBackground'>;
  claude: Claude;
  /** The translations of one line may come in several parts, and after those of a later line. */
  onTranslated(id: string, translations: CaptionLine['translations']): void;
}

interface Waiting {
  id: string;
  text: string;
  missing: CaptionLanguage[];
  /** The lines before it, the oldest first. */
  context: string[];
}

/** Translates finished caption lines a moment after they were said. A line that fails stays in English. */
export class CaptionTranslator {
  readonly #needs: CaptionTranslatorNeeds;
  #queue: Waiting[] = [];
  #stopTimer: Stop | null = null;
  #history: string[] = [];
  /** The one that was used last is the last one. */
  readonly #kept = new Map<string, string>();
  #isDisposed = false;

  constructor(needs: CaptionTranslatorNeeds) {
    this.#needs = needs;
  }

  push({ id, text: said }: Pick<CaptionLine, 'id' | 'text'>, languages: readonly CaptionLanguage[]): void {
    const { clock, claude, onTranslated } = this.#needs;
    const text = cleanLine(said, LONGEST_LINE);
    if (this.#isDisposed || !text || languages.length === 0) return;
    const context = this.#history;
    this.#history = [...context, text].slice(-CONTEXT_LINES);

    const known: CaptionLine['translations'] = {};
    for (const language of languages) {
      const translation = this.#recall(keyOf(language, text));
      if (translation !== undefined) known[language] = translation;
    }
    const missing = CAPTION_LANGUAGES.filter((language) => languages.includes(language) && known[language] === undefined);
    if (missing.length < languages.length) onTranslated(id, known);
    if (missing.length === 0 || !claude.available()) return;
    this.#queue.push({ id, text, missing, context });
    if (this.#queue.length >= MOST_LINES) this.#send();
    else this.#stopTimer ??= clock.after(BATCH_MS, () => this.#send());
  }

  /** At the end of the program: what still arrives is dropped. */
  dispose(): void {
    this.#isDisposed = true;
    this.#stopTimer?.();
    this.#queue = [];
  }

  #send(): void {
    const lines = this.#queue;
    this.#queue = [];
    this.#stopTimer?.();
    this.#stopTimer = null;
    const needed = CAPTION_LANGUAGES.filter((language) => lines.some(({ missing }) => missing.includes(language)));
    for (let at = 0; at < needed.length; at += LANGUAGES_PER_REQUEST) {
      const languages = needed.slice(at, at + LANGUAGES_PER_REQUEST);
      const concerned = lines.filter(({ missing }) => languages.some((language) => missing.includes(language)));
      this.#needs.log.inBackground('Translating captions', this.#translate(concerned, languages));
    }
  }

  async #translate(lines: readonly Waiting[], languages: readonly CaptionLanguage[]): Promise<void> {
    const texts = lines.map(({ text }) => text);
    const rows = await this.#ask(texts, languages, lines[0]?.context ?? []);
    if (!rows || this.#isDisposed) return;
    for (const [index, { id, text, missing }] of lines.entries()) {
      const translations: CaptionLine['translations'] = {};
      for (const language of languages) {
        const translation = rows[index]?.[language];
        if (!translation || !missing.includes(language)) continue;
        translations[language] = translation;
        this.#keep(keyOf(language, text), translation);
      }
      if (Object.keys(translations).length > 0) this.#needs.onTranslated(id, translations);
    }
  }

  /** Null when there is no answer: by the time of another one, nobody would read the lines any more. */
  async #ask(lines: readonly string[], languages: readonly CaptionLanguage[], context: readonly string[]) {
    const names = Object.fromEntries(languages.map((language) => [language, LANGUAGE_NAMES[language]]));
    const question = JSON.stringify({ translate_to: languages, languages: names, previous_lines: context, lines });
    try {
      return await this.#needs.claude.json(TRANSLATE_SYSTEM, question, validateTranslations(lines, languages), {
        label: 'translate',
        maxTokens: Math.min(4096, 200 + 120 * lines.length * languages.length),
        timeoutMs: TIMEOUT_MS,
        quiet: true,
      });
    } catch (error) {
      if (error instanceof ClaudeError) return null;
      throw error;
    }
  }

  #recall(key: string): string | undefined {
    const translation = this.#kept.get(key);
    if (translation !== undefined) {
      this.#kept.delete(key);
      this.#kept.set(key, translation);
    }
    return translation;
  }

  #keep(key: string, translation: string): void {
    this.#kept.set(key, translation);
    const [oldest] = this.#kept.keys();
    if (this.#kept.size > MOST_KEPT && oldest !== undefined) this.#kept.delete(oldest);
  }
}

/** A line that differs only in its capitals or the sign at its end is the same. */
const keyOf = (language: CaptionLanguage, text: string): string => `${language}\n${text.toLowerCase().replace(/[.!?,;:]+$/, '')}`;

/** Null unless there is a row for each line, and a translation in one of them. */
const validateTranslations =
  (lines: readonly string[], languages: readonly CaptionLanguage[]) =>
  (answer: unknown): CaptionLine['translations'][] | null => {
    const given: unknown = isRecord(answer) ? answer.lines : answer;
    if (!Array.isArray(given) || given.length !== lines.length) return null;
    const rows = lines.map((line, index) => {
      const row: unknown = given[index];
      const translated = languages.map((language) => [language, cleanString(isRecord(row) ? row[language] : null, 3 * line.length + 40)]);
      return Object.fromEntries(translated.filter(([, translation]) => translation));
    });
    return rows.some((row) => Object.keys(row).length > 0) ? rows : null;
  };
