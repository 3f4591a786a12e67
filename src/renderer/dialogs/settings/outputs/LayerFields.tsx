/*
 * Edits the bit mask that says which layers an output shows. The list of presets replaces the
 * whole mask, while each chip changes a single bit, and both write through the same `change`.
 * Since both also read `layerMask`, a chip can turn a preset into a custom mix and back again.
 */
import type { PlainKey } from '../../../../i18n/keys.ts';
import { ALL_LAYERS_MASK, layerShown } from '../../../../shared/library/outputs.ts';
import { LAYER_IDS, type LayerId } from '../../../../shared/show/layers.ts';
import { LAYER_TEXTS } from '../../../../shared/show/layerTexts.ts';
import { Choice } from '../../../kit/fields/Choice.tsx';
import { useT } from '../../../kit/useT.ts';
import type { OutputFieldProps } from './OutputFieldProps.ts';
import styles from './OutputRow.module.css';

/**
 * The bit of a layer is its place in LAYER_IDS, so the order there gives masks their meaning.
 * Layers at places 0 and 2 give 1 | 4 = 5.
 */
const maskOf = (...layers: LayerId[]): number => layers.reduce((mask, layer) => mask | (1 << LAYER_IDS.indexOf(layer)), 0);

const LAYER_PRESETS: readonly { label: PlainKey; mask: number }[] = [
  { label: 'outputs.presetEverything', mask: ALL_LAYERS_MASK },
  { label: 'outputs.presetWordsOnly', mask: maskOf('slide', 'lowerThird', 'messages') },
  { label: 'outputs.presetLowerThird', mask: maskOf('lowerThird') },
  { label: 'outputs.presetNoMessages', mask: ALL_LAYERS_MASK & ~maskOf('messages') },
];

/** Which layers the output shows: a usual choice, or each by itself. */
export function LayerFields({ output: { layerMask }, change }: OutputFieldProps) {
  const t = useT();
  const presets = LAYER_PRESETS.map(({ label, mask }) => ({ value: mask, text: t(label) }));
  // The mask must equal a preset exactly. Any other mix gets an entry of its own, so that the list
  // has something to show as chosen.
  const isPreset = LAYER_PRESETS.some(({ mask }) => mask === layerMask);
  // XOR flips one bit and leaves the others: with mask 5, the chip at place 2 gives 5 ^ 4 = 1, and
  // pressing it again gives 5.
  return (
    <div>
      <Choice
        label={t('outputs.layerPreset')}
        value={layerMask}
        options={isPreset ? presets : [{ value: layerMask, text: t('outputs.presetCustom') }, ...presets]}
        onChoose={(mask) => change({ layerMask: mask })}
      />
      <fieldset className={styles.chips} aria-label={t('outputs.layersShown')}>
        {LAYER_IDS.map((layer, place) => (
          <button
            key={layer}
            type="button"
            className="chip"
            title={t(LAYER_TEXTS[layer].hint)}
            aria-pressed={layerShown(layerMask, place)}
            onClick={() => change({ layerMask: layerMask ^ (1 << place) })}
          >
            {t(LAYER_TEXTS[layer].name)}
          </button>
        ))}
      </fieldset>
    </div>
  );
}
