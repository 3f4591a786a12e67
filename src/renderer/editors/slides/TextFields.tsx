import { LONGEST_TEXT, type SlideElement } from '../../../shared/library/slideDocs.ts';
import type { TextStyle } from '../../../shared/library/textStyles.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { ColorPicker } from '../../kit/fields/ColorPicker.tsx';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { FontField } from '../../kit/fields/FontField.tsx';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { TextArea } from '../../kit/fields/TextArea.tsx';
import { useT } from '../../kit/useT.ts';
import type { ElementFieldsProps } from './ElementFieldsProps.ts';
import { Figure, heldToBounds } from './Figure.tsx';
import { NEW_SHADOW } from './newElements.ts';
import styles from './Properties.module.css';

export function TextFields({ element, onChange, onBegin, onPick }: ElementFieldsProps<'text'>) {
  const t = useT();
  const { text, style } = element;
  const withStyle = (changed: Partial<TextStyle>): SlideElement => ({ ...element, style: { ...style, ...changed } });
  const toggle = (words: string, on: boolean, changed: Partial<TextStyle>) => (
    <button type="button" className="button small" aria-pressed={on} onClick={() => onChange(withStyle(changed))}>
      {words}
    </button>
  );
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
        {toggle(t('slideEditor.bold'), style.bold, { bold: !style.bold })}
        {toggle(t('slideEditor.italic'), style.italic, { italic: !style.italic })}
        {toggle(t('slideEditor.underline'), style.underline, { underline: !style.underline })}
        {toggle(t('slideEditor.shadow'), style.shadow !== null, { shadow: style.shadow ? null : NEW_SHADOW })}
      </div>
      <div className={styles.toggles}>
        {toggle(t('slideEditor.left'), style.align === 'left', { align: 'left' })}
        {toggle(t('slideEditor.center'), style.align === 'center', { align: 'center' })}
        {toggle(t('slideEditor.right'), style.align === 'right', { align: 'right' })}
      </div>
    </>
  );
}
