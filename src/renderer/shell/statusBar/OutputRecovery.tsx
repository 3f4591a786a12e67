/*
 * Tells in the status bar which outputs have crashed, and offers to reload those that have
 * stopped. Names and recovery reports are read from the studio state separately, joined by
 * position, and sorted by outputIssues. The first issue is spelled out and the others are only
 * counted: with three issues, the line names one and tells of 2 more.
 */
import { useShallow } from 'zustand/react/shallow';
import { COMMANDS } from '../../../shared/app/commands.ts';
import type { RecoveryStatus } from '../../../shared/outputs/recovery.ts';
import { useStudio } from '../../kit/studio.ts';
import { useNow } from '../../kit/useNow.ts';
import { useT } from '../../kit/useT.ts';
import { runCommand } from '../runCommand.ts';
import styles from './OutputRecovery.module.css';
import { issueText, outputIssues } from './outputIssues.ts';

/**
 * Keyed by every recovery state, so a new state needs a colour before this compiles.
 */
const TONES: Readonly<Record<RecoveryStatus['state'], string>> = {
  'crash-loop': 'var(--error)',
  holding: 'var(--warning)',
  live: 'var(--good)',
};

/** Outputs that have crashed, and the way to start those again that have stopped. */
export function OutputRecovery() {
  const t = useT();
  const outputs = useStudio(({ state }) => state?.outputs);
  // What else an output reports changes each second.
  const recoveries = useStudio(useShallow(({ state }) => state?.outputs.map(({ id }) => state.outputStatus[id]?.recovery) ?? []));
  // Both lists are mapped from the same outputs in the same order, so one index fits both; filter
  // neither of them before this join. An output that is switched off, or has no report yet, is
  // left out.
  const watchedOutputs = (outputs ?? []).flatMap(({ name, enabled }, index) => {
    const recovery = recoveries[index];
    return enabled && recovery ? { name, recovery } : [];
  });
  // The clock is read anew at each drawing, which is how the notice of a recovered output runs out
  // without a new state being pushed.
  const issues = outputIssues(watchedOutputs, Date.now());
  // Draws this again each second, until there is nothing more to tell.
  useNow(issues.length > 0);
  // Stopped outputs are sorted to the front, so the colour and words are those of the most
  // pressing issue.
  const [first] = issues;
  const stopped = issues.filter(({ recovery }) => recovery.state === 'crash-loop').length;

  // The span is there even when it is empty: screen readers announce changes inside a status
  // region more reliably when the region was on the page before its text.
  return (
    <span role="status" className={styles.told}>
      {first && (
        <button
          type="button"
          className="cut"
          style={{ color: TONES[first.recovery.state] }}
          title={t('statusBar.outputsHint', { key: COMMANDS.outputs.keys[0] })}
          onClick={() => runCommand('outputs')}
        >
          {issueText(first, t)}
          {issues.length > 1 && ` ${t('statusBar.moreOutputs', { count: issues.length - 1 })}`}
        </button>
      )}
      {stopped > 0 && (
        <button
          type="button"
          className="button small main"
          title={t('statusBar.reloadStoppedHint', { key: COMMANDS.reloadOutputs.keys[0] })}
          onClick={() => runCommand('reloadOutputs')}
        >
          {t('statusBar.reloadStopped', { count: stopped })}
        </button>
      )}
    </span>
  );
}
