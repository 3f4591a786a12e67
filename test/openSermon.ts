/*
 * Runs the real AiEngine on the sample church with scripted speech, a test clock and stubs for the
 * parts around it. A test's words go into ScriptedSpeech, and chunks of sound then drive the
 * engine while the clock moves with them. Verses named in the words go through detectVerses,
 * quoted ones through the table the test gives. Captions and log lines gather in arrays, and
 * suggestions and the show are read back as short strings.
 */
import { onTestFinished } from 'vitest';
import { startKeyPoints } from '../src/main/app/keyPoints.ts';
import { aiEngineNeeds } from '../src/main/app/listening.ts';
import { noParts, type Parts } from '../src/main/app/parts.ts';
import { type Claude, ClaudeError } from '../src/main/base/claude.ts';
import { type DetectContext, detectVerses } from '../src/main/detection/detectVerses.ts';
import type { VerseFinder } from '../src/main/detection/VerseFinder.ts';
import { readLibrary } from '../src/main/library/readLibrary.ts';
import { AiEngine, type AiEngineNeeds } from '../src/main/listening/AiEngine.ts';
import { Recogniser } from '../src/main/listening/Recogniser.ts';
import type { LocalSpeech } from '../src/main/listening/speech/LocalSpeech.ts';
import { isSettingKey, type Settings } from '../src/shared/library/settings.ts';
import type { CaptionLine } from '../src/shared/listening/captions.ts';
import { AUDIO_CHUNK, type MicSource } from '../src/shared/listening/microphone.ts';
import type { PassageRef } from '../src/shared/scripture/passages.ts';
import { parseReference } from '../src/shared/scripture/references.ts';
import { openChurch } from './church.ts';
import { inThisThread } from './inThisThread.ts';
import { makeShow } from './makeShow.ts';
import { emptyFolder } from './startProgram.ts';
import { TestClock } from './TestClock.ts';

/**
 * Samples alternate between -0.2 and 0.2, which gives the chunk a steady loudness; what is "said"
 * comes from ScriptedSpeech and not from this sound.
 */
const VOICE = new Float32Array(AUDIO_CHUNK).map((_, index) => (index % 2 ? 0.2 : -0.2));
const QUIET = new Float32Array(AUDIO_CHUNK);
const CHUNK_MS = 100;

/** Words that stand for a verse, as verse matching would find them. */
type Quotes = Record<string, { ref: string; kind: 'quote' | 'paraphrase'; confidence: number; ambiguous?: true }>;

interface Given {
  settings?: Partial<Settings>;
  quotes?: Quotes;
  /**
   * Gets the usual needs, so that a test can wrap one of them; only what it returns is replaced.
   */
  needs?: (needs: AiEngineNeeds) => Partial<AiEngineNeeds>;
  /** Nobody can be asked, if nothing is said. */
  claude?: Claude;
}

const NOBODY: Claude = { available: () => false, json: () => Promise.reject(new ClaudeError('unavailable')) };

/** The sample church listens to a preacher who says what the test writes down. */
export async function openSermon({ settings: chosen = {}, quotes = {}, needs = () => ({}), claude = NOBODY }: Given = {}) {
  const clock = new TestClock();
  clock.pass(10 * 3_600_000);
  const folder = emptyFolder();
  const church = await openChurch(folder, clock);
  onTestFinished(() => church.close());
  const choose = (wanted: Partial<Settings>) => {
    // Unknown keys and undefined values are skipped, so they leave the stored setting as it was.
    for (const [key, value] of Object.entries(wanted)) if (isSettingKey(key) && value !== undefined) church.settings.set(key, value);
  };
  // Listening is on unless the test's own settings, spread last, turn it off.
  choose({ 'ai.listen': true, ...chosen });

  const captions: CaptionLine[] = [];
  const lines: string[] = [];
  const takeLine = (line: string) => void lines.push(line);
  const { show, layers } = makeShow(church);
  const speech = new ScriptedSpeech();
  const made = {
    ...church,
    show,
    layers,
    speech,
    folder,
    recogniser: inThisThread(new Recogniser({ clock, open: readLibrary })),
    verses: wordsOnly(quotes),
    log: {
      info: takeLine,
      warn: takeLine,
      // A failure in the background becomes a log line that the test can read, not an unhandled
      // rejection.
      inBackground: (what: string, work: Promise<unknown>) => work.catch((error) => takeLine(`${what} failed: ${error}`)),
    },
    ending: { join() {} },
    keys: { status: () => ({ anthropic: 'none', deepgram: 'none', apiBible: 'none' }) },
    hostedAi: { offers: () => false },
    claude,
    outputWindows: { sendCaption: (line: CaptionLine) => void captions.push(line) },
    apiServer: { sendCaption() {} },
    publish() {},
  };
  // biome-ignore lint/plugin: it needs no more of these parts
  const parts = Object.assign(noParts(), made as unknown as Parts);
  // The order matters: key points are in place before the needs are drawn from the parts, and the
  // engine, built from those needs, joins last.
  parts.keyPoints = startKeyPoints(parts);
  const usual = aiEngineNeeds(parts);
  const ai = new AiEngine({ ...usual, ...needs(usual) });
  parts.ai = ai;
  ai.apply();

  const { hear, say, sing } = await preacher({ ai, clock, speech });
  return {
    ...church,
    change(wanted: Partial<Settings>) {
      choose(wanted);
      ai.apply();
    },
    clock,
    ai,
    show,
    layers,
    speech,
    captions,
    log: lines,
    hear,
    voice: VOICE,
    quiet: QUIET,
    say,
    sing,
    settle,
    // Only the clock moves here. No sound is heard and nothing is awaited, so call settle() before
    // looking at what this set off.
    wait: (seconds: number) => clock.pass(seconds * 1000),
    bar: () => ai.list().map((suggestion) => ('reference' in suggestion ? suggestion.reference : suggestion.kind)),
    history: () => ai.recent().map(({ reference, outcome, blocked }) => [reference, outcome, blocked].filter(Boolean).join(' ')),
    live: () => show.state().live?.item.title ?? null,
    previewed: () => show.state().preview?.item.title ?? null,
  };
}

/** Says what the test writes down, to an engine that listens already, and sings as well. */
export async function preacher({ ai, clock, speech }: { ai: AiEngine; clock: TestClock; speech: ScriptedSpeech }) {
  const hear = async (sound: Float32Array, ms: number, source: MicSource = 'sermon') => {
    // Time goes in whole chunks, so 250 ms becomes three chunks and moves the clock by 300 ms.
    for (let left = ms; left > 0; left -= CHUNK_MS) {
      clock.pass(CHUNK_MS);
      ai.audio(source, sound, clock.now());
      // Work begun by one chunk gets its turns before the next one arrives, as it would in real
      // time.
      await settle();
    }
  };
  /** One breath: each text is what was understood so far, the last one after its end. */
  const breath =
    (source: MicSource, partialEveryMs: number) =>
    async (...texts: string[]) => {
      // say('a', 'b', 'c') gives 700 ms of voice with 'a', 500 ms with 'b', and then sets 'c' just
      // before the 600 ms of quiet that end the breath. A single text gets 400 ms of voice, less
      // than the interval between partial results.
      for (const [index, text] of texts.entries()) {
        speech.next = text;
        if (index < texts.length - 1) await hear(VOICE, index === 0 ? partialEveryMs + 200 : partialEveryMs, source);
        else if (texts.length === 1) await hear(VOICE, 400, source);
      }
      await hear(QUIET, 600, source);
    };
  await hear(QUIET, 200);
  return { hear, say: breath('sermon', 500), sing: breath('worship', 700) };
}

/** Understands what it is told to. */
export class ScriptedSpeech implements LocalSpeech {
  model: string | null = null;
  error: string | null = null;
  /**
   * Stays until it is replaced, so every transcription in between returns the same text.
   */
  next = '';
  start(): void {
    this.model = 'scripted';
  }
  choose(): void {}
  stop(): void {
    this.model = null;
  }
  async transcribe() {
    return { text: this.next, ms: 80 };
  }
}

/** Named verses are found by the real rules; what is quoted says the test. */
function wordsOnly(quotes: Quotes): VerseFinder {
  const matcher: DetectContext['matcher'] = {
    classify: async (text) =>
      Object.entries(quotes).flatMap(([heard, { ref, ambiguous = false, ...found }]) => {
        // Only the first occurrence counts, and case matters. The key "so loved" in "God so loved
        // the world" starts at 4 and ends at 12; a key that does not occur yields nothing.
        const start = text.indexOf(heard);
        const place = { heard, start, end: start + heard.length, translation: 'KJV', score: 1 };
        return start < 0 ? [] : [{ ...found, ...place, ref: passage(ref), ambiguous }];
      }),
  };
  return {
    error: null,
    // The query is ignored: every quote of the table comes back, with its confidence as each of
    // the scores.
    search: async () =>
      Object.values(quotes).map(({ ref, confidence: score }) => {
        return { ref: passage(ref).start, score, translation: 'KJV', similarity: score, lexical: score };
      }),
    // Quotes are matched in final text only; partial text gets no matcher and is left to the rules
    // for named verses.
    detect: (text, { final, ...before }) => detectVerses(text, { ...before, matcher: final ? matcher : null }),
  };
}

/**
 * Takes the first passage of the reference and throws if there is none, so a mistyped one fails
 * the test at once.
 */
export function passage(reference: string): PassageRef {
  const [ref] = parseReference(reference) ?? [];
  if (!ref) throw new Error(`No passage: ${reference}`);
  return ref;
}

/**
 * Five turns of the event loop let chains of promises run on. Work that waits for a real timer or
 * needs more turns may still be pending afterwards.
 */
const settle = async () => {
  for (let turn = 0; turn < 5; turn++) await new Promise(setImmediate);
};
