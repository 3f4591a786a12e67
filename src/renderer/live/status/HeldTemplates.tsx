/*
 * Warns when the show holds back changed themes, names them and offers to apply them to Live. It
 * draws nothing while none are held, and keeps no state of its own.
 */
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './status.module.css';

/** Tells that Live still shows themes as they were before they were changed. */
export function HeldTemplates() {
  const t = useT();
  const held = useStudio(({ show }) => show?.heldThemes);
  const themes = useStudio(({ state }) => state?.themes);
  if (!held?.length) return null;

  // An id without a theme gives an empty list, which flatMap drops: of two held themes with one
  // gone, only the other is named, with no stray comma.
  const names = held.flatMap((id) => themes?.find((theme) => theme.id === id)?.name ?? []).join(', ');
  return (
    <div className={styles.held} role="status">
      {t('live.heldTemplates', { names })}
      <button type="button" className="button small" onClick={() => act(() => orv.themes.applyToLive())}>
        {t('live.applyToLive')}
      </button>
    </div>
  );
}
