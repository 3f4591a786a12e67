/*
 * Puts the reason why a page ended into the operator's language, by way of a table from reasons to
 * translation keys.
 */
import type { PlainKey } from '../../i18n/keys.ts';
import type { Translator } from '../../i18n/translator.ts';

/**
 * Several spellings may share one key: 'oom' and 'out of memory' both lead to outputs.reasonOom.
 */
const REASON_KEYS: Readonly<Record<string, PlainKey>> = {
  crashed: 'outputs.reasonCrashed',
  'abnormal-exit': 'outputs.reasonCrashed',
  killed: 'outputs.reasonKilled',
  'out of memory': 'outputs.reasonOom',
  oom: 'outputs.reasonOom',
  'failed to start': 'outputs.reasonLaunchFailed',
  'launch-failed': 'outputs.reasonLaunchFailed',
  'failed a code check': 'outputs.reasonIntegrity',
  'integrity-failure': 'outputs.reasonIntegrity',
  'closed to free memory': 'outputs.reasonEvicted',
  'memory-eviction': 'outputs.reasonEvicted',
  'not responding': 'outputs.reasonHung',
  reloaded: 'outputs.reasonReloaded',
};

/** Why the page of a window ended, in the operator's words. */
export function reasonWords(reason: string, t: Translator): string {
  const key = REASON_KEYS[reason];
  // A reason that the table lacks is shown as it came, so that the operator still learns
  // something.
  return key ? t(key) : reason;
}
