import type { PlainKey } from '../../../i18n/keys.ts';
import type { Outline } from '../../../shared/library/textStyles.ts';
import { ColorField } from '../../kit/fields/ColorField.tsx';
import { SliderField } from '../../kit/fields/SliderField.tsx';
import { useT } from '../../kit/useT.ts';
import { SwitchRow } from './SwitchRow.tsx';

interface OutlineFieldsProps {
  outline: Outline | null;
  words: Record<'outline' | 'colour' | 'width', PlainKey>;
  /** What it begins as, each time. */
  fresh: Outline;
  /** The thinnest, and what the slider goes by. */
  step: number;
  /** The key names the control that goes on changing it; the switch has none. */
  onChange: (outline: Outline | null, key?: string) => void;
  /** A colour is picked, by the control of that key. */
  onBegin?: (key: string) => void;
}

export function OutlineFields({ outline, words, fresh, step, onChange, onBegin }: OutlineFieldsProps) {
  const t = useT();
  const set = (changes: Partial<Outline>, key: string) => outline && onChange({ ...outline, ...changes }, key);
  return (
    <>
      <SwitchRow label={t(words.outline)} on={outline !== null} onChange={(on) => onChange(on ? fresh : null)} />
      {outline && (
        <>
          <ColorField
            label={t(words.colour)}
            value={outline.color}
            onBegin={() => onBegin?.('oc')}
            onChange={(color) => set({ color }, 'oc')}
          />
          <SliderField
            label={t(words.width)}
            value={outline.width}
            least={step}
            most={20}
            step={step}
            onChange={(width) => set({ width }, 'ow')}
          />
        </>
      )}
    </>
  );
}
