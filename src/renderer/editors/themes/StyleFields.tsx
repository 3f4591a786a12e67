/*
 * Edits one text style, with the same controls for a theme's main words and for its footer. It
 * holds no state: values are read from the style given, and changes go out through onChange as the
 * changed fields alone. The footer flag leaves out what makes no sense for a single line, namely
 * shrinking to fit, vertical alignment and line height, and lowers the largest size. Alignment,
 * shadow and outline are left to shared controls, which get their labels and starting values from
 * here.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { TextStyle } from '../../../shared/library/textStyles.ts';
import { Check } from '../../kit/fields/Check.tsx';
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
 * Each style is the name of a field of TextStyle, used both to read and to write: for bold the
 * toggle shows style.bold and reports { bold: true } when it is switched on.
 */
const STYLES: readonly { style: 'bold' | 'italic' | 'underline' | 'uppercase'; label: PlainKey }[] = [
  { style: 'bold', label: 'themeEditor.bold' },
  { style: 'italic', label: 'themeEditor.italic' },
  { style: 'underline', label: 'themeEditor.underline' },
  { style: 'uppercase', label: 'themeEditor.caps' },
];
const ACROSS = [
  { value: 'left', label: 'themeEditor.left' },
  { value: 'center', label: 'themeEditor.center' },
  { value: 'right', label: 'themeEditor.right' },
] as const;
/**
 * Offered for the main words only; the footer passes undefined in its place.
 */
const DOWN = [
  { value: 'top', label: 'themeEditor.top' },
  { value: 'middle', label: 'themeEditor.middle' },
  { value: 'bottom', label: 'themeEditor.bottom' },
] as const;

interface StyleFieldsProps {
  style: TextStyle;
  /** The footer has one line, at the end of the slide. */
  footer?: boolean;
  /**
   * Gets only what has changed, so the caller must merge it into the style it holds, as WordFields
   * does. Taking it for a whole style would drop the other fields.
   */
  onChange: (changes: Partial<TextStyle>) => void;
}

/** The letters of a theme's words, or of its footer. */
export function StyleFields({ style, footer = false, onChange }: StyleFieldsProps) {
  const t = useT();
  // The font size begins at 12 px for both and ends at 200 for the words, but at 80 for the
  // footer. For the words it is labelled as the largest size, since autoFit may shrink them below
  // it.
  return (
    <>
      <FieldRow label={t('themeEditor.font')}>
        <FontField label={t('themeEditor.font')} value={style.fontFamily} onChange={(fontFamily) => onChange({ fontFamily })} />
      </FieldRow>
      <SliderField
        label={t(footer ? 'themeEditor.size' : 'themeEditor.largestSize')}
        value={style.fontSize}
        least={12}
        most={footer ? 80 : 200}
        unit="px"
        onChange={(fontSize) => onChange({ fontSize })}
      />
      {!footer && (
        <FieldRow label="">
          <Check checked={style.autoFit} onChange={(autoFit) => onChange({ autoFit })}>
            {t('themeEditor.shrink')}
          </Check>
        </FieldRow>
      )}
      <ColorField label={t('themeEditor.colour')} value={style.color} opacity onChange={(color) => onChange({ color })} />
      <FieldRow label="">
        {STYLES.map(({ style: name, label }) => (
          <Toggle key={name} on={style[name]} onChange={(on) => onChange({ [name]: on })}>
            {t(label)}
          </Toggle>
        ))}
      </FieldRow>
      <AlignFields label={t('themeEditor.align')} style={style} across={ACROSS} down={footer ? undefined : DOWN} onChange={onChange} />
      {!footer && (
        <SliderField
          label={t('themeEditor.lineHeight')}
          value={style.lineHeight}
          least={0.9}
          most={2}
          step={0.05}
          onChange={(lineHeight) => onChange({ lineHeight })}
        />
      )}
      <ShadowFields
        shadow={style.shadow}
        words={{
          shadow: 'themeEditor.shadow',
          colour: 'themeEditor.shadowColour',
          blur: 'themeEditor.blur',
          offset: 'themeEditor.offset',
        }}
        fresh={{ color: '#000000b3', blur: 14, offsetX: 0, offsetY: 4 }}
        onChange={(shadow) => onChange({ shadow })}
      />
      <OutlineFields
        outline={style.outline}
        words={{ outline: 'themeEditor.outline', colour: 'themeEditor.outlineColour', width: 'themeEditor.width' }}
        fresh={{ color: '#000000', width: 4 }}
        step={1}
        onChange={(outline) => onChange({ outline })}
      />
    </>
  );
}
