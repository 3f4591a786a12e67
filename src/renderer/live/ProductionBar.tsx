/*
 * Draws a bar with one large button that clears all layers through `act`.
 */
import { Icon } from '../shell/Icon.tsx';
import { act } from '../shell/studio.ts';
import { useT } from '../shell/useT.ts';
import styles from './ProductionBar.module.css';

/** What the operator needs at any moment, whatever the panes show. */
export function ProductionBar() {
  const t = useT();
  // With `tabIndex` -1 the bar can take the focus from code, while the Tab key goes past it to the
  // button.
  return (
    <section className={`bar ${styles.bar}`} data-pane tabIndex={-1} aria-label={t('production.label')}>
      <button type="button" className="button large danger" onClick={() => act(() => orv.layers.clearAll())}>
        <Icon name="clear" />
        {t('production.clear')}
        <span className="key">F3</span>
      </button>
    </section>
  );
}
