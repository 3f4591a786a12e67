/*
 * Starts the detector for key points and, every five seconds, lets the language model look for
 * points that it missed. The timer is stopped when the program ends.
 */
import { KeyPointDetector } from '../listening/sermon/KeyPointDetector.ts';
import { cloudClaude } from './claude.ts';
import type { Parts } from './parts.ts';

const LOOK_EVERY_MS = 5000;

export function startKeyPoints(parts: Parts): KeyPointDetector {
  const { clock, log, ending } = parts;
  const stop = clock.every(LOOK_EVERY_MS, () => log.inBackground('Looking for key points', review(parts)));
  ending.join('the look-out for key points', stop);
  return new KeyPointDetector(parts);
}

/** The language model may know a point that was announced in other words. */
async function review(parts: Parts): Promise<void> {
  const { ai, keyPoints, settings } = parts;
  // Asked before the review and again after it, since the operator may pause or switch off the
  // help while the model is still answering.
  const isWanted = () =>
    ai.isListening() &&
    !ai.get().paused &&
    settings.get('ai.keyPoints') &&
    !settings.get('ai.scriptureOnly') &&
    cloudClaude(parts) !== null;
  // Runs even when the model is not wanted, as long as the program listens.
  if (ai.isListening()) keyPoints.attend();
  if (!isWanted()) return;
  const point = await keyPoints.review();
  if (point && isWanted()) ai.keyPoint(point, point.heardAt);
}
