/*
 * Sums up an output as one short text with a tone. The checks run from the strongest fact to the
 * weakest, and the first that fits decides: off, renderer trouble, NDI without a screen, an open
 * window, a missing display, and at last opening. A recent recovery decides nothing; it is only
 * added to a text that says the output is live. Nothing here reads a clock or state, so the same
 * input gives the same line.
 */
import type { Translator } from '../../../../i18n/translator.ts';
import type { Output } from '../../../../shared/library/outputs.ts';
import type { OutputStatus } from '../../../../shared/outputs/outputs.ts';
import type { RecoveryStatus } from '../../../../shared/outputs/recovery.ts';
import { reasonWords } from '../../../kit/reasonWords.ts';
import { parts } from '../../../kit/texts.ts';
import { secondsText } from '../../../kit/times.ts';

type Tone = 'neutral' | 'good' | 'warning' | 'failure';

export interface StatusLine {
  text: string;
  tone: Tone;
}

/** How long an output's recovery is told. */
const RECOVERED_SHOWN_MS = 600_000;

/** What an output is doing, in a few words; `now` is in ms since 1970. */
export function statusLine(t: Translator, output: Output, status: OutputStatus | undefined, now: number): StatusLine {
  if (!output.enabled) return { text: t('outputs.off'), tone: 'neutral' };
  // Without a status there is nothing to recover from, and the later checks treat it as not open.
  const recovery = status && recoveryText(t, status.recovery, now);
  // Trouble replaces the whole line, even with the window open; a good tone is kept for later.
  if (recovery && recovery.tone !== 'good') return recovery;

  const { mode, displayId, displayLabel, ndi } = output;
  // A headless output has no window to judge by, so NDI alone decides and this branch always
  // returns.
  if (mode === 'headless') {
    if (!ndi.enabled) return { text: t('outputs.noScreenNdiOff'), tone: 'warning' };
    if (status?.ndi?.error) return { text: t('outputs.ndiUnavailable'), tone: 'failure' };
    return { text: parts(t('outputs.liveNdiOnly'), recovery?.text), tone: 'good' };
  }
  if (status?.open) {
    // Only null leaves the rate out, so a rate of 0 is still told. 59.7 becomes 60.
    const fps = status.fps !== null && t('outputs.fps', { fps: Math.round(status.fps) });
    return { text: parts(t('outputs.live'), fps, placeText(t, output, status), recovery?.text), tone: 'good' };
  }
  // Reached only when nothing is open. A missing status counts as not connected, so a chosen
  // display is waited for, while an output without one falls through to opening.
  if (mode === 'fullscreen' && displayId !== null && !status?.displayConnected) {
    const text = displayLabel ? t('outputs.waitingFor', { display: displayLabel }) : t('outputs.waitingForDisplay');
    return { text, tone: 'warning' };
  }
  return { text: t('outputs.opening'), tone: 'neutral' };
}

/** Why it stands in a window, where it should fill a screen. */
function placeText(t: Translator, { mode, displayId, displayLabel }: Output, { displayConnected, standIn }: OutputStatus): string | null {
  if (displayId === null && mode === 'fullscreen' && !displayConnected) return t('outputs.autoWindow');
  return standIn ? t('outputs.standIn', { display: displayLabel ?? t('titleBar.itsScreen') }) : null;
}

/** Null while there is nothing to tell. */
function recoveryText(t: Translator, recovery: RecoveryStatus, now: number): StatusLine | null {
  const { state, reason, crashes, recoveredAt, lastRecoveryMs } = recovery;
  if (state === 'crash-loop') return { text: t('outputs.stoppedAfter', { count: crashes }), tone: 'failure' };
  if (state === 'holding') return { text: holdingText(t, reason), tone: 'warning' };
  // Both times are needed to tell of a recovery, and the end is exclusive: at exactly 600,000 ms
  // the note is gone.
  if (lastRecoveryMs === null || recoveredAt === null || now - recoveredAt >= RECOVERED_SHOWN_MS) return null;
  const text = t('outputs.recoveredIn', { seconds: secondsText(lastRecoveryMs, t), reason: reasonWords(reason ?? 'reloaded', t) });
  return { text, tone: 'good' };
}

/**
 * Two reasons have full sentences of their own, and null is told as a crash. Any other, such as
 * `oom`, is put into words within a general sentence.
 */
function holdingText(t: Translator, reason: string | null): string {
  if (reason === 'not responding') return t('outputs.holdingHung');
  if (reason === null || reason === 'crashed') return t('outputs.holdingCrashed');
  return t('outputs.holdingWhy', { reason: reasonWords(reason, t) });
}
