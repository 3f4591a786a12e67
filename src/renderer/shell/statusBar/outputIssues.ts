import type { Translator } from '../../../i18n/translator.ts';
import type { RecoveryStatus } from '../../../shared/outputs/recovery.ts';
import { secondsText } from '../../kit/times.ts';

/** How long an output that has come back is still news. */
const RECOVERY_NOTICE_MS = 60_000;

export interface OutputIssue {
  name: string;
  recovery: RecoveryStatus;
}

/** Outputs that have crashed, the one that the operator should hear of first in front: who stopped, then who is on the way back. */
export function outputIssues(outputs: readonly OutputIssue[], now: number): OutputIssue[] {
  const issues = outputs.filter(({ recovery: { state, recoveredAt } }) => {
    return state !== 'live' || (recoveredAt !== null && now - recoveredAt < RECOVERY_NOTICE_MS);
  });
  const rank = ({ recovery: { state } }: OutputIssue) => ['crash-loop', 'holding', 'live'].indexOf(state);
  return issues.toSorted((a, b) => rank(a) - rank(b));
}

export function issueText({ name, recovery }: OutputIssue, t: Translator): string {
  if (recovery.state === 'crash-loop') return t('statusBar.outputStopped', { name, count: recovery.crashes });
  if (recovery.state === 'holding') return t('statusBar.outputHolding', { name });
  return t('statusBar.outputRecovered', { name, seconds: secondsText(recovery.lastRecoveryMs ?? 0, t) });
}
