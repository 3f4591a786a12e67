/*
 * Maps the codes of a detection to keys for the translator, and its outcome to a colour. The full
 * records are typed by their unions, so a code added there does not compile until it has a key
 * here. `outcomeText` joins the outcome with the reason that held it back.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { Translator } from '../../../i18n/translator.ts';
import type { BlockedReason, Detection, DetectionOutcome } from '../../../shared/listening/detections.ts';
import { parts } from '../../kit/texts.ts';

/** How it was known. */
export const SOURCE: Readonly<Record<Detection['source'], PlainKey>> = {
  reference: 'suggestions.said',
  quote: 'suggestions.quoted',
  paraphrase: 'suggestions.paraphrased',
  point: 'suggestions.point',
  sung: 'suggestions.sung',
  saved: 'suggestions.savedQuote',
};

/** What became of it. */
export const OUTCOME: Readonly<Record<DetectionOutcome, PlainKey>> = {
  suggested: 'suggestions.outcomeSuggested',
  live: 'suggestions.outcomeLive',
  held: 'suggestions.outcomeHeld',
  preview: 'suggestions.outcomePreview',
  taken: 'suggestions.outcomeTaken',
  dismissed: 'suggestions.outcomeDismissed',
  review: 'suggestions.outcomeReview',
  superseded: 'suggestions.outcomeSuperseded',
};
/**
 * Partial on purpose of its type: an outcome without an entry gives undefined, so whoever reads it
 * needs to cope with no tone.
 */
export const OUTCOME_TONE: Partial<Record<DetectionOutcome, string>> = {
  live: 'var(--tone-teal)',
  held: 'var(--tone-amber)',
  review: 'var(--tone-amber)',
};

/**
 * Told after the outcome, unless that is 'live': 'held' with the reason 'stale' gives both texts,
 * 'live' with the same reason gives just its own.
 */
const BLOCKED: Readonly<Record<BlockedReason, PlainKey>> = {
  unsure: 'suggestions.blockedUnsure',
  quote: 'suggestions.blockedQuote',
  unsettled: 'suggestions.blockedUnsettled',
  stale: 'suggestions.blockedStale',
  superseded: 'suggestions.blockedSuperseded',
  held: 'suggestions.blockedHeld',
};

/** "held, not shown · projection paused" */
export const outcomeText = ({ outcome, blocked }: Detection, t: Translator): string =>
  parts(t(OUTCOME[outcome]), blocked && outcome !== 'live' && t(BLOCKED[blocked]));
