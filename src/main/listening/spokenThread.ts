import type { Finding } from '../../shared/listening/findings.ts';
import type { PassageRef, VersePoint } from '../../shared/scripture/passages.ts';

/** "Verse 17" belongs to a passage that was named no longer ago. */
const FOLLOW_ON_MS = 300_000;
/** Least confidence for what reads on from a passage that was sure. */
const FOLLOW_ON_CONFIDENCE = 0.96;
/** A preacher who reads on leaves out no more verses. */
const FOLLOW_ON_AHEAD = 15;

/** What "the next verse" is counted from. */
export interface SpokenThread {
  /** The one that was named last, and when. */
  passage: PassageRef | null;
  heardAt: number;
  /** It can be read on from. */
  sure: boolean;
  /** The last sentence ended with a reference that was being taken back. */
  correcting: boolean;
  /** Numbers were said since, and no reference was understood: perhaps one whose book was misheard. */
  missed: boolean;
}

export const NOTHING_SAID: SpokenThread = { passage: null, heardAt: 0, sure: false, correcting: false, missed: false };

interface Circumstances {
  heardAt: number;
  /** From which confidence on a reference is sure. */
  threshold: number;
  /** The passage that was named last came too late to be shown. */
  isLate: boolean;
}

/** Takes the thread on to what was found. The confidence is that of the finding, or more when it reads on. */
export function withFinding(
  thread: SpokenThread,
  { ref, source, relative, confidence }: Finding,
  { heardAt, threshold, isLate }: Circumstances,
): { thread: SpokenThread; confidence: number } {
  if (source !== 'reference') return { thread, confidence };
  const isRelative = relative === true;
  const isRecent = heardAt - thread.heardAt < FOLLOW_ON_MS;
  const followsOn =
    isRelative && isRecent && thread.sure && !isLate && !thread.missed && thread.passage !== null && readsOn(thread.passage, ref);
  if (isRelative && !followsOn) return { thread, confidence };
  const sure = followsOn || isChapter(ref) || confidence >= threshold;
  return {
    thread: { ...thread, passage: ref, heardAt, sure },
    confidence: followsOn ? Math.max(confidence, FOLLOW_ON_CONFIDENCE) : confidence,
  };
}

/** After a whole sentence. */
export function withSentence(thread: SpokenThread, findings: readonly Finding[], saysNumbers: boolean): SpokenThread {
  const isNamed = findings.some(({ source }) => source === 'reference');
  return {
    ...thread,
    correcting: findings.some(({ unsettled }) => unsettled),
    missed: !isNamed && (thread.missed || saysNumbers),
  };
}

function readsOn(last: PassageRef, { start }: PassageRef): boolean {
  const [from, to] = [last.start, last.end];
  if (start.book !== to.book) return false;
  if (start.chapter === to.chapter + 1) return start.verse <= 2;
  return start.chapter <= to.chapter && place(start) >= place(from) - 1 && place(start) <= place(to) + FOLLOW_ON_AHEAD;
}

const place = ({ chapter, verse }: VersePoint): number => chapter * 1000 + verse;

const isChapter = ({ start, end }: PassageRef): boolean => start.verse === 1 && end.chapter === start.chapter && end.verse > 1;
