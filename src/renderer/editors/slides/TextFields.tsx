/*
 * Shows the words and the style of one text element and reports each change as a whole new
 * element, keeping no state of its own. Most controls go through `withStyle` to `onChange`. The
 * colour is the exception: it calls `onBegin` and then `onPick`, so that the many colours of one
 * picking can be told apart from separate changes.
 */
import { LONGEST_TEXT, type SlideElement } from '../../../shared/library/slideDocs.ts';
import type { TextStyle } from '../../../shared/library/textStyles.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { ColorPicker } from '../../kit/fields/ColorPicker.tsx';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { FontField } from '../../kit/fields/FontField.tsx';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { TextArea } from '../../kit/fields/TextArea.tsx';
import { Toggle } from '../../kit/fields/Toggle.tsx';
import { useT } from '../../kit/useT.ts';
import type { ElementFieldsProps } from './ElementFieldsProps.ts';
import { heldToBounds } from './elements.ts';
import { Figure } from './Figure.tsx';
import { NEW_SHADOW } from './newElements.ts';
import styles from './Properties.module.css';

/**
 * The buttons appear in this order. `as const` keeps the exact strings, without which `align`
 * would be a plain string and not fit the style.
 */
const ALIGNS = [
  { align: 'left', label: 'slideEditor.left' },
  { align: 'center', label: 'slideEditor.center' },
  { align: 'right', label: 'slideEditor.right' },
] as const;

/**
 * The shadow is either null or a whole object. Switching it off discards its settings, and
 * switching it on again starts from `NEW_SHADOW`, not from what was there before.
 */
export function TextFields({ element, onChange, onBegin, onPick }: ElementFieldsProps<'text'>) {
  const t = useT();
  const { text, style } = element;
  // Copies the element and its style and replaces only the named parts: `withStyle({ bold: true
  // })` leaves font, size and colour alone. It does not check values, which is why the typed font
  // size also passes through `heldToBounds`.
  const withStyle = (changed: Partial<TextStyle>): SlideElement => ({ ...element, style: { ...style, ...changed } });
  return (
    <>
      <Labelled label={t('slideEditor.textField')}>
        <TextArea dir="auto" rows={3} maxLength={LONGEST_TEXT} value={text} onChange={(typed) => onChange({ ...element, text: typed })} />
      </Labelled>
      <FieldRow label={t('slideEditor.font')}>
        <FontField label={t('slideEditor.font')} value={style.fontFamily} onChange={(fontFamily) => onChange(withStyle({ fontFamily }))} />
      </FieldRow>
      <div className={styles.pair}>
        <Figure
          label={t('slideEditor.size')}
          value={style.fontSize}
          onChange={(fontSize) => onChange(heldToBounds(withStyle({ fontSize })))}
        />
        <Labelled label={t('slideEditor.colour')}>
          <ColorPicker
            label={t('slideEditor.textColour')}
            value={style.color}
            onBegin={onBegin}
            onChange={(color) => onPick(withStyle({ color }))}
          />
        </Labelled>
      </div>
      <Check checked={style.autoFit} onChange={(autoFit) => onChange(withStyle({ autoFit }))}>
        {t('slideEditor.autoFit')}
      </Check>
      <div className={styles.toggles}>
        <Toggle on={style.bold} onChange={(bold) => onChange(withStyle({ bold }))}>
          {t('slideEditor.bold')}
        </Toggle>
        <Toggle on={style.italic} onChange={(italic) => onChange(withStyle({ italic }))}>
          {t('slideEditor.italic')}
        </Toggle>
        <Toggle on={style.underline} onChange={(underline) => onChange(withStyle({ underline }))}>
          {t('slideEditor.underline')}
        </Toggle>
        <Toggle on={style.shadow !== null} onChange={(on) => onChange(withStyle({ shadow: on ? NEW_SHADOW : null }))}>
          {t('slideEditor.shadow')}
        </Toggle>
      </div>
      <div className={styles.toggles}>
        {ALIGNS.map(({ align, label }) => (
          <Toggle key={align} on={style.align === align} onChange={() => onChange(withStyle({ align }))}>
            {t(label)}
          </Toggle>
        ))}
      </div>
    </>
  );
}
