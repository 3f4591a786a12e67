/*
 * Answers questions about verses with a matcher that loads while questions may already come in.
 * `answerVerses` starts the loading at once and gives back the function that takes the questions;
 * results and failures alike go out through `tell`. Nothing keeps the answers in order, so each
 * carries the id of its question.
 */
import type { Finding, SpokenBefore } from '../../shared/listening/findings.ts';
import { reasonOf } from '../base/reasonOf.ts';
import { detectVerses } from './detectVerses.ts';
import type { MatcherHit } from './VerseFinder.ts';
import { loadVerseMatcher, type VerseMatcher } from './VerseMatcher.ts';

/** To the process that matches verses. */
export type VerseQuestion = { id: number; text: string } & (
  | ({ type: 'detect' } & Pick<SpokenBefore, 'last' | 'correcting'>)
  | { type: 'search'; k: number }
);

export type VerseAnswer = { id: number } & (
  | { type: 'detected'; verses: Finding[] }
  | { type: 'hits'; hits: MatcherHit[] }
  | { type: 'error'; message: string }
);

/** From it. Whether it can match anything is told once. */
export type VerseWorkerMessage = VerseAnswer | { type: 'ready'; ms: number } | { type: 'failed'; message: string };

/** In the process itself: loads the models, and answers each question by `tell`. */
export function answerVerses(aiDir: string, tell: (message: VerseWorkerMessage) => void): (question: VerseQuestion) => Promise<void> {
  // Null until the models are loaded, and for good when that fails: a search then has no hits, and
  // `detectVerses` is given the null.
  let matcher: VerseMatcher | null = null;
  const startedAt = performance.now();
  const load = async () => {
    try {
      matcher = await loadVerseMatcher(aiDir);
      tell({ type: 'ready', ms: Math.round(performance.now() - startedAt) });
    } catch (error) {
      tell({ type: 'failed', message: reasonOf(error) });
    }
  };
  const answer = async (question: VerseQuestion): Promise<VerseAnswer> => {
    const { id, text } = question;
    if (question.type === 'search') return { id, type: 'hits', hits: (await matcher?.search(text, question.k)) ?? [] };
    const { last, correcting } = question;
    return { id, type: 'detected', verses: await detectVerses(text, { last, correcting, matcher }) };
  };
  // Not awaited, so that questions can be taken meanwhile.
  void load();
  // A question that fails is still answered, with the reason under its id.
  return async (question) => tell(await answer(question).catch((error) => ({ id: question.id, type: 'error', message: reasonOf(error) })));
}
