import { cleanNumber, isRecord, partOf, type Raw } from '../../../shared/library/cleaning.ts';

/** What was understood of a stretch of sound. */
export interface SpeechResult {
  /** Empty where nobody spoke. */
  text: string;
  /** It will not be understood better. */
  final: boolean;
  /** Seconds since the sound of the connection began. */
  start: number;
  duration: number;
}

/** Null for any other message of the service. */
export function readResult({ type, channel, is_final, start, duration }: Raw): SpeechResult | null {
  const { alternatives } = partOf(channel);
  const [best] = Array.isArray(alternatives) ? alternatives : [];
  if (type !== 'Results' || !isRecord(best) || typeof best.transcript !== 'string') return null;
  return { text: best.transcript.trim(), final: is_final === true, start: seconds(start), duration: seconds(duration) };
}

const seconds = (value: unknown) => cleanNumber(value, 0, Number.MAX_SAFE_INTEGER, 0);
