import { cleanLine, cleanNumber, isRecord } from '../../../shared/library/cleaning.ts';
import { isWhole } from '../../../shared/library/isWhole.ts';
import { type Claude, ClaudeError } from '../../base/claude.ts';
import { cleanString } from '../../base/cleanString.ts';
import type { Clock } from '../../base/clock.ts';
import { MAX_TITLE, matchPointCue, pointPhrase, pointTitle, samePoint } from './keyPointCues.ts';
import type { KeyPoint } from './Sermon.ts';

/** What the language model reads again. */
const TRANSCRIPT_MS = 60_000;
const REVIEW_EVERY_MS = 15_000;
/** A shorter transcript states no point. */
const LEAST_WORDS = 12;
const MOST_SENT = 4000;
/** "My first point is simple." What it is has to follow so soon. */
const WAIT_MS = 20_000;
/** When nobody has listened for so long, another service has begun. */
const ANOTHER_SERVICE_MS = 10 * 60_000;
const LONGEST_HEARD = 300;
/** How surely the words after an announcement are the point. */
const CONFIDENCE = { numbered: 0.85, next: 0.75, nextSentence: 0.7 };
/** The language model's own judgement counts up to here. */
const MOST_CONFIDENCE = 0.8;
const REQUEST = { label: 'key points', maxTokens: 200, timeoutMs: 6000 };

const KEYPOINT_SYSTEM = `You follow a sermon live for the media team of a church.

You get an object {"previous_points": [string], "transcript": string} with what the preacher said in the last minute. Judge whether he has just stated a new main point of the sermon: one that he numbers or clearly announces. An illustration, a story, a reading from scripture or an aside is none. A point of "previous_points" must not come again, nor in other words.

If he has, give it a title for the screen of at most ${MAX_TITLE} characters: "Point {number}: " and three to six words when its number is known, otherwise the short phrase alone, in his own words where possible. "quote" holds the exact words of the transcript that state the point.

Answer with an object {"point": null} or {"point": {"number": number | null, "title": string, "quote": string, "confidence": number}}, with a whole number or null, and a confidence from 0 to 1.`;

export interface KeyPointDetectorNeeds {
  clock: Clock;
  claude: Claude;
}

/** A point with the time at which it was said, in ms since 1970. */
type HeardPoint = KeyPoint & { heardAt: number };
type PointReply = { number: number | null; title: string; quote: string; confidence: number };

/** Finds the points that a preacher announces, once each. */
export class KeyPointDetector {
  readonly #needs: KeyPointDetectorNeeds;
  #transcript: { text: string; at: number }[] = [];
  /** The titles so far. */
  #made: string[] = [];
  /** The highest so far: the next point has the one after it. */
  #lastNumber = 0;
  /** Announced, and not said yet. */
  #waiting: { number: number; at: number } | null = null;
  #reviewedAt = 0;
  #isReviewing = false;
  #listenedAt = 0;

  constructor(needs: KeyPointDetectorNeeds) {
    this.#needs = needs;
  }

  /** To be called every few seconds while the preacher is listened to: in another service the points begin anew. */
  attend(): void {
    const now = this.#needs.clock.now();
    if (now - this.#listenedAt >= ANOTHER_SERVICE_MS) this.#reset();
    this.#listenedAt = now;
  }

  /**
   * Takes a finished piece of speech, and gives the first new point in it. Those after it wait until the preacher comes to them: who names
   * several in one breath lists what he is going to say.
   */
  hear(said: string): HeardPoint | null {
    this.attend();
    const heardAt = this.#needs.clock.now();
    const text = cleanLine(said, Infinity);
    if (text) this.#transcript.push({ text, at: heardAt });
    this.#forgetOld();
    for (const sentence of text.split(SENTENCE_END)) {
      const point = this.#read(sentence, heardAt);
      if (point) return point;
    }
    return null;
  }

  /** Lets the language model look for a point that was announced in other words. Not more often than it is worth its price. */
  async review(): Promise<HeardPoint | null> {
    const { clock, claude } = this.#needs;
    if (this.#isReviewing || clock.now() - this.#reviewedAt < REVIEW_EVERY_MS || !claude.available()) return null;
    this.#forgetOld();
    const transcript = this.#transcript.map(({ text }) => text).join(' ');
    if (transcript.split(' ').length < LEAST_WORDS) return null;
    this.#reviewedAt = clock.now();
    this.#isReviewing = true;
    const sent = transcript.slice(-MOST_SENT);
    const question = JSON.stringify({ previous_points: this.#made, transcript: sent });
    try {
      const { point } = await claude.json(KEYPOINT_SYSTEM, question, validatePointReply, REQUEST);
      return point && this.#check(point, sent);
    } catch (error) {
      if (error instanceof ClaudeError) return null;
      throw error;
    } finally {
      this.#isReviewing = false;
    }
  }

  #reset(): void {
    this.#transcript = [];
    this.#made = [];
    this.#lastNumber = 0;
    this.#waiting = null;
    this.#reviewedAt = 0;
  }

  #forgetOld(): void {
    const oldest = this.#needs.clock.now() - TRANSCRIPT_MS;
    this.#transcript = this.#transcript.filter(({ at }) => at >= oldest);
  }

  #read(sentence: string, heardAt: number): HeardPoint | null {
    const cue = matchPointCue(sentence);
    const waiting = this.#waiting;
    this.#waiting = null;
    if (!cue) {
      const phrase = pointPhrase(sentence);
      const belongs = waiting !== null && heardAt - waiting.at < WAIT_MS && hasWords(phrase);
      return belongs ? this.#offer(waiting.number, phrase, { heard: sentence, heardAt, confidence: CONFIDENCE.nextSentence }) : null;
    }
    const number = cue.number === 'next' ? this.#lastNumber + 1 : cue.number;
    const phrase = pointPhrase(cue.rest);
    if (hasWords(phrase)) {
      const confidence = cue.number === 'next' ? CONFIDENCE.next : CONFIDENCE.numbered;
      return this.#offer(number, phrase, { heard: sentence, heardAt, confidence });
    }
    this.#waiting = { number, at: heardAt };
    this.#lastNumber = Math.max(this.#lastNumber, number);
    return null;
  }

  /** What the model answers counts only when the preacher has said it. */
  #check({ number, title, quote, confidence }: PointReply, transcript: string): HeardPoint | null {
    const said = loosely(quote);
    if (!said || !loosely(transcript).includes(said)) return null;
    const piece = this.#transcript.findLast(({ text }) => loosely(text).includes(said.slice(0, 30)));
    const found = {
      heard: quote,
      heardAt: piece?.at ?? this.#needs.clock.now(),
      confidence: Math.min(confidence, MOST_CONFIDENCE),
      by: 'claude',
    } as const;
    return this.#offer(number, title.replace(/^point\s+\d+\s*:\s*/i, ''), found);
  }

  #offer(number: number | null, phrase: string, found: Omit<HeardPoint, 'title' | 'by'> & Partial<KeyPoint>): HeardPoint | null {
    const title = pointTitle(number, phrase);
    const isKnown = this.#made.some((made) => samePoint(made, title) || (number !== null && made.startsWith(`Point ${number}:`)));
    if (!title || isKnown) return null;
    this.#lastNumber = Math.max(this.#lastNumber, number ?? 0);
    this.#made.push(title);
    return { by: 'rules', ...found, title, heard: found.heard.slice(0, LONGEST_HEARD) };
  }
}

/** A blank between two sentences; the second one may begin with a quotation mark. */
const SENTENCE_END = /(?<=[.!?]) (?=["“‘']?[A-Z\d])/;

/** One word is a remark, not a point: "My first point is simple." */
const hasWords = (phrase: string): boolean => phrase.includes(' ');

/** Speech is written down with other signs each time. */
const loosely = (text: string): string =>
  text
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]+/gu, ' ')
    .trim();

function validatePointReply(answer: unknown): { point: PointReply | null } | null {
  if (!isRecord(answer) || !('point' in answer)) return null;
  const { point } = answer;
  if (point === null) return { point };
  if (!isRecord(point)) return null;
  const title = cleanString(point.title, 200);
  const quote = cleanString(point.quote, 400);
  if (!title || !hasWords(quote)) return null;
  return {
    point: {
      number: isWhole(point.number, 1, 10) ? point.number : null,
      title,
      quote,
      confidence: cleanNumber(point.confidence, 0, 1, 0.6),
    },
  };
}
