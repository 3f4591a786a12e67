/*
 * Turns the state of the show into the heading and lines of one stage widget, without drawing
 * anything. The kind of widget chooses a part of the state, and small helpers turn that part into
 * lines of segments, each with a chord or null. Time comes in with the scene and is not read here,
 * so the same scene gives the same content. Null means that the widget has nothing to show.
 */
import type { Translator } from '../../i18n/translator.ts';
import { formatSeconds } from '../../shared/library/lengths.ts';
import { STAGE_WIDGET_KEYS, STAGE_WIDGET_KINDS, type StageWidgetKind } from '../../shared/library/stageLayouts.ts';
import type { StageFeed } from '../../shared/outputs/stageFeed.ts';
import type { ApiPosition, ApiSlide, ApiState } from '../../shared/remote/apiState.ts';
import { itemShift, transposeChart } from '../../shared/remote/transpose.ts';
import { formatCountdown } from '../../shared/show/countdownText.ts';
import { type ChordSegment, chordSegments } from './chordSegments.ts';
import { timeOfDay } from './timeOfDay.ts';

/** The words of the page itself, in the language of those who read it. */
export interface StageWords {
  next: string;
  widgets: Record<StageWidgetKind, string>;
  locale: string;
}

/**
 * `state` and `now` must go by the same clock, since the timers are subtracted from `now` or
 * compared with it.
 */
export interface StageScene extends Pick<StageFeed, 'state' | 'clockFormat'> {
  /** On the clock of the computer that runs the show. */
  now: number;
  words: StageWords;
}

export interface StageContent {
  heading: { text: string; color: string | null } | null;
  /**
   * One inner array for each line; plain words are a single segment with a null chord, so both
   * kinds of text have one shape.
   */
  lines: ChordSegment[][];
}

export function stageWords(t: Translator): StageWords {
  const names = STAGE_WIDGET_KINDS.map((kind) => [kind, t(STAGE_WIDGET_KEYS[kind])]);
  return { next: t('stage.next'), widgets: Object.fromEntries(names), locale: t.locale };
}

/** What a widget shows; null while there is nothing. */
export function stageContent(kind: StageWidgetKind, { state, clockFormat, now, words }: StageScene): StageContent | null {
  const { live, timers, production } = state;
  switch (kind) {
    case 'current':
      return live?.slide ? slideContent(live.slide, live.slide.label) : null;
    case 'next':
      // The filter drops an empty label, so the heading is then the translated word alone, without
      // a dangling dot.
      return live?.next ? slideContent(live.next, [words.next, live.next.label].filter(Boolean).join(' · ')) : null;
    case 'notes':
      return textContent(live?.slide?.notes);
    case 'clock':
      return textContent(timeOfDay(now, clockFormat, words.locale));
    case 'timer':
      // Compared with null, not tested for truth, so that a start of 0 would still count; false
      // becomes null in `textContent`.
      return textContent(timers.serviceStartedAt !== null && formatDuration(now - timers.serviceStartedAt));
    case 'countdown':
      return textContent(countdownText(timers, now));
    case 'message':
      // Without a message the comparison holds and the text is undefined, which also ends as null.
      return textContent(production.message?.targets !== 'audience' && production.message?.text);
    case 'title':
      return textContent(live?.title);
    case 'chords':
      return live?.slide ? chartContent(live, live.slide, state) : null;
  }
}

/** "01:05", "1:02:05", and "-00:05" for what is yet to begin. */
export function formatDuration(ms: number): string {
  // The sign is taken off before rounding down, so both directions drop the part of a second:
  // -5,900 ms gives "-00:05", where flooring the negative value would give six.
  const text = formatSeconds(Math.floor(Math.abs(ms) / 1000), { padMinutes: true });
  return ms < 0 ? `-${text}` : text;
}

function countdownText({ countdownPausedLeft, countdownEndsAt, nextAdvanceAt }: ApiState['timers'], now: number): string | null {
  // A paused countdown comes first. Its end moves along with `now`, so the difference stays at
  // what was left. Otherwise a running countdown goes before the next automatic slide change.
  const end = countdownPausedLeft === null ? (countdownEndsAt ?? nextAdvanceAt) : now + countdownPausedLeft;
  return end === null ? null : formatCountdown(end, now, { overtime: true, padMinutes: true }).text;
}

/**
 * An empty string counts as nothing, just like null, undefined and false.
 */
const textContent = (text: string | false | null | undefined): StageContent | null =>
  text ? { heading: null, lines: plainLines(text) } : null;

/**
 * Unlike `textContent`, this gives content even for a slide without words: one empty line, under
 * its label if it has one.
 */
const slideContent = ({ text, color }: ApiSlide, label: string): StageContent => ({
  heading: label ? { text: label, color } : null,
  lines: plainLines(text),
});

/** In the key in which the band plays the song today, as on the musicians' phones. */
function chartContent({ itemId }: ApiPosition, { chords, text }: ApiSlide, { service }: ApiState): StageContent {
  // A slide without chords shows its plain words instead of leaving the widget empty.
  if (!chords) return { heading: null, lines: plainLines(text) };
  // The live song may not be in the service, or there may be no service; the shift is then worked
  // out from null, and the chords stay as written.
  const item = service?.items.find(({ id }) => id === itemId) ?? null;
  return { heading: null, lines: linesOf(transposeChart(chords, itemShift(item))).map(chordSegments) };
}

const plainLines = (text: string): ChordSegment[][] => linesOf(text).map((words) => [{ chord: null, words }]);
/**
 * Accepts both kinds of line ending and keeps empty lines, which separate the parts of a verse.
 */
const linesOf = (text: string): string[] => text.split(/\r?\n/);
