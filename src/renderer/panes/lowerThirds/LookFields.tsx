/*
 * Offers the fields for the look of a lower third: its place, measures, alignment, colours and
 * accent. It holds no state: values are read from `style`, and each field reports just what it
 * changed, for the owner to merge and pass back in. The helpers slider and color serve the fields
 * that work alike.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import {
  LOWER_THIRD_PLACES,
  type LowerThirdPlace,
  type LowerThirdPlaceName,
  type LowerThirdStyle,
  placeOf,
} from '../../../shared/library/lowerThirds.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { ColorField } from '../../kit/fields/ColorField.tsx';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { Radios } from '../../kit/fields/Radios.tsx';
import { SliderField } from '../../kit/fields/SliderField.tsx';
import { useT } from '../../kit/useT.ts';
import styles from './Editor.module.css';

/** As they lie on the screen, three in a row. */
const PLACES: readonly { value: LowerThirdPlaceName; label: PlainKey }[] = [
  { value: 'topLeft', label: 'resources.ltTopLeft' },
  { value: 'topCenter', label: 'resources.ltTopCenter' },
  { value: 'topRight', label: 'resources.ltTopRight' },
  { value: 'bottomLeft', label: 'resources.ltBottomLeft' },
  { value: 'bottomCenter', label: 'resources.ltBottomCenter' },
  { value: 'bottomRight', label: 'resources.ltBottomRight' },
];
/**
 * The values are those of style.align itself, so a choice is passed on without translation.
 */
const ALIGNS: readonly { value: LowerThirdPlace['align']; label: PlainKey }[] = [
  { value: 'left', label: 'resources.ltAlignLeft' },
  { value: 'center', label: 'resources.ltAlignCenter' },
  { value: 'right', label: 'resources.ltAlignRight' },
];

interface LookFieldsProps {
  style: LowerThirdStyle;
  /**
   * Gets the changed fields alone, such as { align: 'left' }. The receiver must merge them into
   * the whole style.
   */
  onChange: (changes: Partial<LowerThirdStyle>) => void;
}

export function LookFields({ style, onChange }: LookFieldsProps) {
  const t = useT();

  // The style holds fractions and the slider shows whole percents: 0.254 reads 25, and moving to
  // 30 reports 0.3. Rounding is for display, so the finer value stays until the slider is moved.
  // `least` is in percent too, as with the width, which stops at 15.
  const slider = (name: 'x' | 'y' | 'width' | 'opacity', label: PlainKey, least = 0) => (
    <SliderField
      label={t(label)}
      value={Math.round(style[name] * 100)}
      least={least}
      most={100}
      unit="%"
      onChange={(percent) => onChange({ [name]: percent / 100 })}
    />
  );
  // `name` is both the field read and the key reported, so a choice cannot land in another colour.
  const color = (name: 'text' | 'subText' | 'background', label: PlainKey) => (
    <ColorField label={t(label)} value={style[name]} onChange={(chosen) => onChange({ [name]: chosen })} />
  );
  // The place is not a field of its own here: placeOf works it out from the style, and choosing
  // one reports all that LOWER_THIRD_PLACES holds for it in a single change. The sliders below can
  // then move it from there. The size has its own slider because it is passed on as it is, from 2
  // to 10 in steps of 0.1, and not divided by 100.
  return (
    <fieldset className={styles.look} aria-label={t('resources.ltLook')}>
      <FieldRow label={t('resources.ltPlace')}>
        <Radios
          className={styles.places}
          label={t('resources.ltPlace')}
          value={placeOf(style)}
          start="bottomLeft"
          options={PLACES}
          onChange={(place) => onChange(LOWER_THIRD_PLACES[place])}
        />
      </FieldRow>
      {slider('x', 'resources.ltAcross')}
      {slider('y', 'resources.ltUpDown', 5)}
      <SliderField
        label={t('resources.ltSize')}
        value={style.size}
        least={2}
        most={10}
        step={0.1}
        unit="%"
        onChange={(size) => onChange({ size })}
      />
      {slider('width', 'resources.ltWidth', 15)}
      <FieldRow label={t('resources.ltAlign')}>
        <Radios label={t('resources.ltAlign')} value={style.align} options={ALIGNS} onChange={(align) => onChange({ align })} />
      </FieldRow>
      {color('text', 'resources.ltTextColour')}
      {color('subText', 'resources.ltSubTextColour')}
      {color('background', 'resources.ltBackground')}
      {slider('opacity', 'resources.ltOpacity')}
      <Check checked={style.accent} onChange={(accent) => onChange({ accent })}>
        {t('resources.ltAccent')}
      </Check>
    </fieldset>
  );
}
