/*
 * Closes an output's row with its status line and the buttons to reload and remove it. The words
 * and their tone come from `statusLine`, and the tone doubles as the name of the CSS class.
 */
import { COMMANDS } from '../../../../shared/app/commands.ts';
import type { Output } from '../../../../shared/library/outputs.ts';
import { firstClick } from '../../../kit/firstClick.ts';
import { act, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import styles from './OutputRow.module.css';
import { statusLine } from './statusLine.ts';

/** What the output is doing, and what helps when it does not. */
export function OutputFooter({ output }: { output: Output }) {
  const t = useT();
  const status = useStudio(({ state }) => state?.outputStatus[output.id]);
  // The time is read at each render and no timer runs here, so a recovery note that has expired
  // goes with the next render.
  const { text, tone } = statusLine(t, output, status, Date.now());
  // There is something to reload only with an open window or an NDI feed. When this is true
  // `status` exists too, which the button relies on to read `recovery`.
  const hasPage = output.enabled && (status?.open || status?.ndi);
  return (
    <div className={styles.line}>
      <p className={styles[tone]}>{text}</p>
      {hasPage && (
        <button
          type="button"
          className={`button small push ${status.recovery.state === 'crash-loop' ? 'main' : ''}`}
          title={t('outputs.reloadHint', { key: COMMANDS.reloadOutputs.keys[0] })}
          onClick={() => act(() => orv.outputs.reload(output.id))}
        >
          {t('outputs.reload')}
        </button>
      )}
      <button
        type="button"
        className={`button quiet small danger ${hasPage ? '' : 'push'}`}
        onClick={firstClick(() => act(() => orv.outputs.remove(output.id)))}
      >
        {t('outputs.remove')}
      </button>
    </div>
  );
}
