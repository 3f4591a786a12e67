/*
 * Shows the state of updates in words, with at most one button beside them: restart when an update
 * is ready, or check when the status is idle, none or error. In the other states there is only the
 * text.
 */
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { updateText } from './updateText.ts';

/**
 * Other statuses have no entry and keep the inherited colour.
 */
const TONES: Readonly<Record<string, string>> = { error: 'var(--error)', ready: 'var(--warning)' };

export function UpdateStatus() {
  const t = useT();
  const update = useStudio(({ state }) => state?.update);
  if (!update) return null;
  const { status } = update;
  return (
    <>
      <span className="cut" style={{ color: TONES[status] }}>
        {updateText(update, t)}
      </span>
      {status === 'ready' && (
        <button type="button" className="button small main" onClick={() => act(() => orv.updates.install())}>
          {t('statusBar.restartToUpdate')}
        </button>
      )}
      {(status === 'idle' || status === 'none' || status === 'error') && (
        <button type="button" onClick={() => act(() => orv.updates.check())}>
          {t('statusBar.checkNow')}
        </button>
      )}
    </>
  );
}
