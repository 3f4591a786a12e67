import { useState } from 'react';
import { LAYER_IDS, type LayerId } from '../../../../shared/show/layers.ts';
import { act, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import { LayerRow } from './LayerRow.tsx';
import styles from './LayersPanel.module.css';

const TOP_FIRST = LAYER_IDS.toReversed();

/** What the screens are made of now, and a way to put something there by hand. */
export function LayersPanel() {
  const t = useT();
  const allClear = useStudio(({ state }) => !state || LAYER_IDS.every((id) => state.layers[id] === null));
  const [edited, setEdited] = useState<LayerId | null>(null);
  const clearAll = (
    // With the place in the service: an item that moves on by itself would be back within seconds.
    <button type="button" className="button small danger push" disabled={allClear} onClick={() => act(() => orv.show.clear())}>
      {t('layers.clearAll')}
    </button>
  );
  return (
    <section aria-label={t('layers.title')}>
      <Section title={t('layers.title')} hint={t('layers.intro')} action={clearAll}>
        <ol className={styles.layers} reversed>
          {TOP_FIRST.map((layer) => (
            <LayerRow key={layer} layer={layer} open={layer === edited} onOpen={(open) => setEdited(open ? layer : null)} />
          ))}
        </ol>
      </Section>
    </section>
  );
}
