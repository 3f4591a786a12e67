import type { PassageRef, VersePoint } from '../../shared/scripture/passages.ts';
import { cueBefore, pastCorrection } from './corrections.ts';
import { matchBook } from './spokenBooks.ts';
import {
  CORRECTED,
  correctedNumbers,
  namedReference,
  type PendingCorrection,
  relativeReference,
  type SpokenPassage,
} from './spokenPassages.ts';
import { tokenize } from './tokens.ts';

export interface SpokenReference {
  ref: PassageRef;
  /** Offsets of the heard words in the text, `end` exclusive. */
  start: number;
  end: number;
  /** 0 to 1. */
  confidence: number;
  /** It was said in relation to an earlier one: "next verse". */
  relative: boolean;
  /** The passage that it takes the place of. */
  corrects: PassageRef | null;
  /** The speaker took it back and has not yet said what he meant. */
  unsettled: boolean;
}

export interface SpokenContext {
  /** The verse that earlier speech came to. */
  last: VersePoint | null;
  /** The speech before this text ended with an unsettled reference. */
  correcting: boolean;
  /** What ends within so many characters was read before and is left out. */
  from?: number;
}

/** "Next verse" is then a verse of the song. */
const SONG_WORDS = /\b(?:sing|singing|sang|songs?|hymns?|chorus|choir|worship team|band)\b/i;
/** Tokens between a reference and the cue that takes it back. */
const CORRECTION_REACH = 12;
const STRICT_REACH = 2;
/** At most, for a chapter that corrects another. */
const CORRECTED_CHAPTER = 0.8;

/** Every reference in a piece of transcribed speech, in the order found; what the speaker took back is left out. */
export function findSpokenReferences(text: string, { last: lastPoint, correcting, from = 0 }: SpokenContext): SpokenReference[] {
  const tokens = tokenize(text);
  const sung = SONG_WORDS.test(text);
  const found: { reference: SpokenReference; said: SpokenPassage }[] = [];
  let last = lastPoint && { start: lastPoint, end: lastPoint };
  let pending: PendingCorrection | null = null;

  /** Of the latest reference, by a cue that stands right before the token `i`. */
  const correctionBefore = (i: number): PendingCorrection | null => {
    const latest = found.at(-1);
    const cue = latest ? cueBefore(tokens, i) : null;
    if (!latest || !cue) return null;
    const distance = cue.start - latest.said.next;
    const near = distance >= 0 && distance <= (cue.strict ? STRICT_REACH : CORRECTION_REACH);
    return near ? { ...latest.said, index: found.length - 1, strict: cue.strict } : null;
  };

  const opening = last ? pastCorrection(tokens, 0) : null;
  if (last && (opening || correcting)) {
    pending = { ref: last, shape: 'verse', relative: true, index: null, strict: opening?.strict ?? true };
  }

  let afterName = -1;
  for (let i = opening?.next ?? 0; i < tokens.length; ) {
    const correction = pending ?? correctionBefore(i);
    pending = null;
    // Before the corrected numbers: in "sorry, 1 John 4:8" the 1 is no verse.
    const match = matchBook(tokens, i, text);
    let said = match ? namedReference(tokens, match) : correction && correctedNumbers(tokens, i, correction);
    // "John verse 3" is no verse of the last reference.
    if (!match && !said && last && !sung && i !== afterName) said = relativeReference(tokens, i, last);
    if (!said) {
      if (match) afterName = match.next;
      i = match?.next ?? i + 1;
      continue;
    }

    const cue = pastCorrection(tokens, said.next);
    i = cue?.next ?? said.next;
    const [start, end] = [tokens[said.first]?.start ?? 0, tokens[said.next - 1]?.end ?? 0];
    if (end <= from) continue;

    let { confidence } = said;
    if (correction) {
      confidence = said.shape === 'chapter' ? Math.min(confidence, CORRECTED_CHAPTER) : Math.max(confidence, CORRECTED);
      if (correction.index !== null) found.splice(correction.index, 1);
    }
    const { ref, relative } = said;
    const unsettled = cue !== null && i === tokens.length;
    found.push({ reference: { ref, start, end, confidence, relative, corrects: correction?.ref ?? null, unsettled }, said });
    last = ref;
    if (cue && !unsettled) pending = { ...said, index: found.length - 1, strict: cue.strict };
  }

  const latest = found.at(-1);
  if (latest && correctionBefore(tokens.length)?.strict === false) latest.reference.unsettled = true;
  return found.map(({ reference }) => reference);
}
