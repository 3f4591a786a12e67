/*
 * Draws the controls for one optional shadow: a switch, and while there is a shadow, fields for
 * its colour, blur and vertical offset. The shadow itself stays with the caller: the switch sends
 * a fresh one or null, and each field sends a whole copy with one property replaced, along with a
 * key for that control. The fields come and go only as the caller passes the new value back.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { Shadow } from '../../../shared/library/textStyles.ts';
import { ColorField } from '../../kit/fields/ColorField.tsx';
import { SliderField } from '../../kit/fields/SliderField.tsx';
import { useT } from '../../kit/useT.ts';
import { SwitchRow } from './SwitchRow.tsx';

interface ShadowFieldsProps {
  shadow: Shadow | null;
  words: Record<'shadow' | 'colour' | 'blur' | 'offset', PlainKey>;
  /** What it begins as, each time. */
  fresh: Shadow;
  /** The key names the control that goes on changing it; the switch has none. */
  onChange: (shadow: Shadow | null, key?: string) => void;
  /** A colour is picked, by the control of that key. */
  onBegin?: (key: string) => void;
}

export function ShadowFields({ shadow, words, fresh, onChange, onBegin }: ShadowFieldsProps) {
  const t = useT();
  // The spread comes first so that the changed property wins: from blur 4 and offsetY 2, a new
  // blur of 10 sends blur 10 with offsetY still 2. With a null shadow nothing is sent.
  const set = (changes: Partial<Shadow>, key: string) => shadow && onChange({ ...shadow, ...changes }, key);
  return (
    <>
      <SwitchRow label={t(words.shadow)} on={shadow !== null} onChange={(on) => onChange(on ? fresh : null)} />
      {shadow && (
        <>
          <ColorField
            label={t(words.colour)}
            value={shadow.color}
            opacity
            onBegin={() => onBegin?.('sc')}
            onChange={(color) => set({ color }, 'sc')}
          />
          <SliderField label={t(words.blur)} value={shadow.blur} most={60} onChange={(blur) => set({ blur }, 'sb')} />
          <SliderField
            label={t(words.offset)}
            value={shadow.offsetY}
            least={-20}
            most={20}
            onChange={(offsetY) => set({ offsetY }, 'so')}
          />
        </>
      )}
    </>
  );
}
