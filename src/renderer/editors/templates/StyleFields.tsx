/*
 * Shows the controls for the lettering of one field and keeps no state of its own. Each control
 * sends only the values it changes, for the caller to merge into the whole style. The font, the
 * sliders and the colours add a key, so that a run of changes can be one undo step; the toggles,
 * ticks and choices here send none. Weight and case each write two values in one change, which
 * keeps the pairs in agreement.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { FieldStyle } from '../../../shared/library/templates.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { Choice } from '../../kit/fields/Choice.tsx';
import { ColorField } from '../../kit/fields/ColorField.tsx';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { FontField } from '../../kit/fields/FontField.tsx';
import { SliderField } from '../../kit/fields/SliderField.tsx';
import { Toggle } from '../../kit/fields/Toggle.tsx';
import { useT } from '../../kit/useT.ts';
import { AlignFields } from '../looks/AlignFields.tsx';
import { OutlineFields } from '../looks/OutlineFields.tsx';
import { ShadowFields } from '../looks/ShadowFields.tsx';

/**
 * These stay numbers as option values and become strings only for display, so the chosen weight
 * can be compared with `BOLD_FROM`.
 */
const WEIGHTS = [100, 200, 300, 400, 500, 600, 700, 800, 900];
/**
 * From this weight on, `bold` is set along with `weight`: choosing 600 sends bold true, choosing
 * 500 sends bold false. Both travel in one change, so a single undo takes back both.
 */
const BOLD_FROM = 600;
/**
 * The texts are translation keys, turned into words while rendering, because `t` comes from a hook
 * and cannot be called here. Choosing 'upper' also sets `uppercase` to true; each of the other
 * three, 'title' included, sets it to false.
 */
const CASES: readonly { value: FieldStyle['textCase']; text: PlainKey }[] = [
  { value: 'none', text: 'designer.caseNone' },
  { value: 'upper', text: 'designer.caseUpper' },
  { value: 'lower', text: 'designer.caseLower' },
  { value: 'title', text: 'designer.caseTitle' },
];

/**
 * With `as const` the values keep their literal types; as plain strings they would no longer fit a
 * type that allows just these words.
 */
const ACROSS = [
  { value: 'left', label: 'designer.align_left' },
  { value: 'center', label: 'designer.align_center' },
  { value: 'right', label: 'designer.align_right' },
] as const;
/**
 * The centre is 'middle' here but 'center' in the list across, so the values of the two lists are
 * not interchangeable.
 */
const DOWN = [
  { value: 'top', label: 'designer.valign_top' },
  { value: 'middle', label: 'designer.valign_middle' },
  { value: 'bottom', label: 'designer.valign_bottom' },
] as const;

interface StyleFieldsProps {
  /**
   * All controls read from this directly, so after an undo they show the older style as soon as
   * the parent passes it in.
   */
  style: FieldStyle;
  /** The key names a control that goes on changing it; each change without one is an undo step. */
  onChange: (changes: Partial<FieldStyle>, key?: string) => void;
  /** A colour is picked: all changes with that key are one undo step. */
  onBegin: (key: string) => void;
}

/** The letters of one field of a template. */
export function StyleFields({ style, onChange, onBegin }: StyleFieldsProps) {
  const t = useT();
  // Outline and shadow are nested records. Their controls hand over the new record with a key of
  // their own choosing, and it is wrapped as `{ outline }` or `{ shadow }`, so it takes the place
  // of the old one whole. They also call `onBegin` with their own keys, whereas the colour above
  // always uses 'color' for both calls. Letter spacing may go below zero, down to -5, which draws
  // the letters together.
  return (
    <>
      <FieldRow label={t('designer.font')}>
        <FontField label={t('designer.font')} value={style.fontFamily} onChange={(fontFamily) => onChange({ fontFamily }, 'font')} />
      </FieldRow>
      <SliderField
        label={t('designer.size')}
        value={style.fontSize}
        least={10}
        most={200}
        unit="px"
        onChange={(fontSize) => onChange({ fontSize }, 'size')}
      />
      <ColorField
        label={t('designer.colour')}
        value={style.color}
        opacity
        onBegin={() => onBegin('color')}
        onChange={(color) => onChange({ color }, 'color')}
      />
      <FieldRow label={t('designer.weight')}>
        <Choice
          label={t('designer.weight')}
          value={style.weight}
          options={WEIGHTS.map((weight) => ({ value: weight, text: String(weight) }))}
          onChoose={(weight) => onChange({ weight, bold: weight >= BOLD_FROM })}
        />
        <Toggle on={style.italic} onChange={(italic) => onChange({ italic })}>
          {t('designer.italic')}
        </Toggle>
        <Toggle on={style.underline} onChange={(underline) => onChange({ underline })}>
          {t('designer.underline')}
        </Toggle>
      </FieldRow>
      <FieldRow label={t('designer.case')}>
        <Choice
          label={t('designer.case')}
          value={style.textCase}
          options={CASES.map(({ value, text }) => ({ value, text: t(text) }))}
          onChoose={(textCase) => onChange({ textCase, uppercase: textCase === 'upper' })}
        />
      </FieldRow>
      <AlignFields label={t('designer.align')} style={style} across={ACROSS} down={DOWN} onChange={onChange} />
      <SliderField
        label={t('designer.lineSpacing')}
        value={style.lineHeight}
        least={0.8}
        most={2.5}
        step={0.05}
        onChange={(lineHeight) => onChange({ lineHeight }, 'line')}
      />
      <SliderField
        label={t('designer.letterSpacing')}
        value={style.letterSpacing}
        least={-5}
        most={30}
        step={0.5}
        unit="px"
        onChange={(letterSpacing) => onChange({ letterSpacing }, 'letter')}
      />
      <FieldRow label={t('designer.fitting')}>
        <Check checked={style.autoFit} onChange={(autoFit) => onChange({ autoFit })}>
          {t('designer.shrinkToFit')}
        </Check>
        <Check checked={style.noWrap} onChange={(noWrap) => onChange({ noWrap })}>
          {t('designer.oneLine')}
        </Check>
      </FieldRow>
      <OutlineFields
        outline={style.outline}
        words={{ outline: 'designer.outline', colour: 'designer.outlineColour', width: 'designer.outlineWidth' }}
        fresh={{ color: '#000000', width: 3 }}
        step={0.5}
        onBegin={onBegin}
        onChange={(outline, key) => onChange({ outline }, key)}
      />
      <ShadowFields
        shadow={style.shadow}
        words={{
          shadow: 'designer.shadow',
          colour: 'designer.shadowColour',
          blur: 'designer.shadowBlur',
          offset: 'designer.shadowOffset',
        }}
        fresh={{ color: '#000000b3', blur: 10, offsetX: 0, offsetY: 3 }}
        onBegin={onBegin}
        onChange={(shadow, key) => onChange({ shadow }, key)}
      />
    </>
  );
}
