import { randomUUID } from 'node:crypto';
import type { QuoteSuggestion, SongSuggestion } from '../../shared/listening/suggestions.ts';
import type { Clock } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import { reasonOf } from '../base/reasonOf.ts';
import type { Decisions } from './Decisions.ts';
import type { DetectionHistory } from './DetectionHistory.ts';
import { wordsOf } from './lineCoverage.ts';
import { suggestionKey } from './refKey.ts';
import { REPEAT_MS, type Spoken, type SuggestionList } from './SuggestionList.ts';
import { type HeardWord, textOf } from './WordTimes.ts';

/**
 * What the words bring to mind, with those that count for it. What was said before a suggestion left the bar does not bring it back, nor does
 * it make another one when that has stood there for long.
 */
export async function recognise<Found extends object>(
  words: readonly HeardWord[],
  match: (heard: string[]) => Promise<Found | null>,
  leftAt: (found: Found) => number,
): Promise<(Found & { heard: string }) | null> {
  let since = (words.at(-1)?.at ?? 0) - REPEAT_MS;
  for (;;) {
    const heard = textOf(words.filter(({ at }) => at > since));
    const found = await match(wordsOf(heard));
    if (!found) return null;
    const left = leftAt(found);
    if (left <= since) return { ...found, heard };
    since = left;
  }
}

export interface OfferNeeds {
  clock: Clock;
  log: Pick<Log, 'info' | 'warn'>;
  list: SuggestionList;
  history: DetectionHistory;
  decisions: Decisions;
  onChange(): void;
}

type Made<S> = S extends unknown ? Omit<S, 'id' | 'at' | 'by'> : never;

/** Puts a song or quotation on the bar, where it stands once however often it is heard, and shows it if that is wanted. True when it went live. */
export async function offer(
  { clock, log, list, history, decisions, onChange }: OfferNeeds,
  made: Made<SongSuggestion | QuoteSuggestion>,
): Promise<boolean> {
  const spoken: Spoken = { heardAt: made.heardAt, pieceId: made.kind, end: 0 };
  const suggestion = { ...made, id: randomUUID(), at: clock.now(), by: 'rules' } as const;
  const again = list.repeated(suggestionKey(suggestion));
  const listed = again ?? { suggestion, spoken, steady: true, chosen: false, underVersion: false };
  if (again) {
    const { id, at, heardAt, confidence } = again.suggestion;
    again.suggestion = { ...suggestion, id, at, heardAt, confidence: Math.max(confidence, suggestion.confidence) };
    again.spoken = spoken;
    onChange();
    if (suggestion.confidence <= confidence) return false;
  } else {
    list.add(listed);
    log.info(`${inWords(suggestion)} (${Math.round(suggestion.confidence * 100)} %)`);
  }
  const decision = await decisions.decide(listed).catch((error) => {
    // It still stands on the bar.
    log.warn(`What was heard could not be shown: ${reasonOf(error)}`);
    return null;
  });
  if (decision || !again) history.record(listed.suggestion, decision ?? { outcome: 'suggested' });
  onChange();
  return decision?.outcome === 'live';
}

/** For the log. */
const inWords = (made: Made<SongSuggestion | QuoteSuggestion>): string =>
  made.kind === 'song' ? `Sung: ${made.title}, page ${made.index + 1}` : `Saved quotation heard: ${made.attribution || made.quoteId}`;
