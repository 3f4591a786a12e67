import { Icon } from '../shell/Icon.tsx';
import { act } from '../shell/studio.ts';
import { useT } from '../shell/useT.ts';

/** What the operator needs at any moment, whatever the panes show. */
export function ProductionBar() {
  const t = useT();
  return (
    <section className="bar" aria-label={t('production.label')}>
      <button type="button" className="button large danger" onClick={() => act(() => orv.layers.clearAll())}>
        <Icon name="clear" />
        {t('production.clear')}
        <span className="key">F3</span>
      </button>
    </section>
  );
}
