/*
 * Asks a language model which of a few candidate verses the preacher means, and takes its answer
 * only when number and reference agree. The candidates are cut first, and the same short list goes
 * into the question and into `validateRerank`, so that a number in the answer leads back to the
 * right verse. Blank speech, an empty list or an unavailable model ends in null before a request
 * is made.
 */
import { cleanLine, cleanNumber, isRecord } from '../../../shared/library/cleaning.ts';
import { isWhole } from '../../../shared/library/isWhole.ts';
import { type PassageRef, verseOrder } from '../../../shared/scripture/passages.ts';
import { parseReference } from '../../../shared/scripture/references.ts';
import { type Claude, ClaudeError } from '../../base/claude.ts';

const MAX_CANDIDATES = 10;
const MOST_HEARD = 600;
const LONGEST_TEXT = 400;
const REQUEST = { label: 'verse rerank', maxTokens: 120, timeoutMs: 3000 };

const RERANK_SYSTEM = `You help the media team of a church to show Bible verses while the preacher speaks.

You get an object {"heard": string, "candidates": [{"n": number, "reference": string, "text": string}]}. "heard" holds the words that the preacher has just said; a computer wrote them down and may have misheard some. The candidates are in the wording of the King James Version; the preacher may quote another translation or paraphrase.

Pick the candidate that he quotes or plainly refers to. When that is doubtful, rather pick none.

Answer with an object {"choice": number | null, "reference": string | null, "confidence": number}: the "n" of the candidate and its reference, or null for both, and from 0 to 1 how sure you are.`;

export interface VerseCandidate {
  ref: PassageRef;
  /** The passage in words, and its text. */
  reference: string;
  text: string;
}

export interface Reranked {
  /** Null when none of them was meant. */
  ref: PassageRef | null;
  /** From 0 to 1. */
  confidence: number;
}

/** Which verse the preacher means. Null when there is no answer, which says nothing about the verses. */
export async function rerankVerses(claude: Claude, heard: string, given: readonly VerseCandidate[]): Promise<Reranked | null> {
  const candidates = given.slice(0, MAX_CANDIDATES);
  // Cut from the front, since the newest words stand at the end; the first word left may be half a
  // one.
  const words = cleanLine(heard, Infinity).slice(-MOST_HEARD);
  if (!words || candidates.length === 0 || !claude.available()) return null;
  const question = {
    heard: words,
    candidates: candidates.map(({ reference, text }, index) => ({ n: index + 1, reference, text: cleanLine(text, LONGEST_TEXT) })),
  };
  try {
    // The `await` is needed: without it a rejected promise would leave the function past the
    // `catch` below.
    return await claude.json(RERANK_SYSTEM, JSON.stringify(question), validateRerank(candidates), REQUEST);
  } catch (error) {
    if (error instanceof ClaudeError) return null;
    throw error;
  }
}

/** Null for an answer that contradicts itself. */
const validateRerank =
  (candidates: readonly VerseCandidate[]) =>
  (answer: unknown): Reranked | null => {
    // A missing choice is no answer, unlike a choice of null, which says that no verse was meant.
    if (!isRecord(answer) || !('choice' in answer)) return null;
    const confidence = cleanNumber(answer.confidence, 0, 1, 0.5);
    if (answer.choice === null || answer.choice === 0) return { ref: null, confidence };
    const choice = typeof answer.choice === 'string' ? Number(answer.choice) : answer.choice;
    // With three candidates, 3 gives index 2, while 4 and 2.5 give nothing and the answer is
    // refused.
    const chosen = isWhole(choice, 1) ? candidates[choice - 1] : undefined;
    if (!chosen) return null;
    // Without a reference the number alone decides.
    const reference = cleanLine(answer.reference, 60);
    if (reference) {
      const [named] = parseReference(reference) ?? [];
      // Only the first verses are compared: "Romans 8:28-30" still fits a candidate that starts at
      // Romans 8:28.
      if (!named || verseOrder(named.start) !== verseOrder(chosen.ref.start)) return null;
    }
    return { ref: chosen.ref, confidence };
  };
