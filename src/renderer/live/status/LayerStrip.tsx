/*
 * Draws one button for each layer, in the order of LAYER_IDS. Each button reads from the state
 * whether its layer holds something, and a press sends the clearing; the mark goes when the state
 * shows the layer empty.
 */
import { LAYER_IDS, type LayerId } from '../../../shared/show/layers.ts';
import { LAYER_TEXTS } from '../../../shared/show/layerTexts.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './status.module.css';

/** Which layers show something; a press empties one on every output. */
export function LayerStrip() {
  const t = useT();
  return (
    <fieldset className={`sideways ${styles.layers}`} aria-label={t('live.layers')}>
      {LAYER_IDS.map((id) => (
        <LayerButton key={id} id={id} />
      ))}
    </fieldset>
  );
}

/**
 * With aria-disabled the button still gets clicks, so the handler checks `on` itself. An empty
 * layer is also left out of the tab order.
 */
function LayerButton({ id }: { id: LayerId }) {
  const t = useT();
  // Reduced to a boolean, so new content in a filled layer does not redraw its button.
  const on = useStudio(({ state }) => Boolean(state?.layers[id]));
  const layer = t(LAYER_TEXTS[id].name);
  const name = t(on ? 'live.clearLayer' : 'live.layerIsClear', { layer });
  return (
    // Just emptied by a key, it keeps the focus.
    <button
      type="button"
      aria-disabled={!on}
      tabIndex={on ? 0 : -1}
      aria-label={name}
      title={name}
      onClick={() => on && act(() => orv.layers.clear(id))}
    >
      <span className={styles.mark}>{on && <Icon name="clear" />}</span>
      {layer}
    </button>
  );
}
