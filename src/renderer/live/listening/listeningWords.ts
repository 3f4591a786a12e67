import type { PlainKey } from '../../../i18n/keys.ts';
import type { Translator } from '../../../i18n/translator.ts';
import { type AiStatus, type ListeningPhase, PHASE_MS } from '../../../shared/listening/status.ts';

export const PHASE: Readonly<Record<ListeningPhase, PlainKey>> = {
  off: 'suggestions.phaseOff',
  listening: 'suggestions.phaseListening',
  detected: 'suggestions.phaseDetected',
  review: 'suggestions.phaseReview',
  projected: 'suggestions.phaseProjected',
  paused: 'suggestions.phasePaused',
  error: 'suggestions.phaseError',
};
export const PHASE_TONE: Readonly<Record<ListeningPhase, string>> = {
  off: 'var(--ink-off)',
  listening: 'var(--tone-teal)',
  detected: 'var(--tone-violet)',
  review: 'var(--tone-amber)',
  projected: 'var(--tone-teal)',
  paused: 'var(--tone-amber)',
  error: 'var(--tone-rose)',
};

const PASSING: readonly ListeningPhase[] = ['detected', 'review', 'projected'];

/** What the light says at a moment; what was found passes by itself. */
export function shownPhase(
  { listening, phase, phaseAt }: Pick<AiStatus, 'listening' | 'phase' | 'phaseAt'>,
  silence: string | null,
  now: number,
) {
  if (listening && silence !== null) return 'error';
  return PASSING.includes(phase) && phaseAt !== null && now - phaseAt >= PHASE_MS ? 'listening' : phase;
}

/** Why nothing is heard, or not as it was wanted; null while all is well. */
export function troubleOf({ error, mics: { sermon } }: Pick<AiStatus, 'error' | 'mics'>): string | null {
  return error ?? (sermon?.ok === false ? (sermon.error ?? null) : null);
}

/** Why no words come. A cloud that has stopped keeps none away once this computer hears. */
export const silenceOf = ({ phase, error, mics }: Pick<AiStatus, 'phase' | 'error' | 'mics'>): string | null =>
  troubleOf({ error: phase === 'error' ? error : null, mics });

/** The name of what turns speech into text. */
export const engineText = ({ engine, model }: Pick<AiStatus, 'engine' | 'model'>, t: Translator): string =>
  engine === 'deepgram' ? t('suggestions.cloud') : (model ?? '…');

/** Why nothing goes live by itself. */
export const HELD = { manual: 'suggestions.heldManual', operator: 'suggestions.heldOperator' } as const;
