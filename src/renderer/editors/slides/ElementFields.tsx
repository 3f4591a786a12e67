import type { ReactNode } from 'react';
import { cleanElement, LONGEST_TEXT, type SlideElement } from '../../../shared/library/slideDocs.ts';
import type { TextStyle } from '../../../shared/library/textStyles.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { Choice } from '../../kit/fields/Choice.tsx';
import { ColorPicker } from '../../kit/fields/ColorPicker.tsx';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { FontField } from '../../kit/fields/FontField.tsx';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { NumberField } from '../../kit/fields/NumberField.tsx';
import { TextArea } from '../../kit/fields/TextArea.tsx';
import { uid } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import { beginStep, goOnWith, type SlidesStep, withElement } from './editedSlides.ts';
import { LIMITS } from './elements.ts';
import { NEW_FILL, NEW_SHADOW } from './newElements.ts';
import styles from './Properties.module.css';

interface FieldsProps<Element> {
  element: Element;
  onChange: (changed: SlideElement) => void;
  pick: Pick;
}

/** For controls that report each colour on the way to the one that is picked. */
interface Pick {
  onBegin: () => void;
  onPick: (changed: SlideElement) => void;
}

type Of<Type extends SlideElement['type']> = Extract<SlideElement, { type: Type }>;

/** Of the chosen element. Each change of a field can be undone by itself. */
export function ElementFields({ element, onEdit }: { element: SlideElement; onEdit: (step: SlidesStep) => void }) {
  const t = useT();
  const { box, animation } = element;
  const props = {
    onChange: (changed: SlideElement) => onEdit((now) => withElement(now, changed)),
    pick: {
      onBegin: () => onEdit(beginStep),
      onPick: (changed: SlideElement) => onEdit((edited) => goOnWith(edited, (now) => withElement(now, changed))),
    },
  };
  const { onChange } = props;
  const setBox = (changed: Partial<typeof box>) => onChange(heldToBounds({ ...element, box: { ...box, ...changed } }));
  const setAnimation = (changed: Partial<typeof animation>) =>
    onChange(heldToBounds({ ...element, animation: { ...animation, ...changed } }));
  return (
    <>
      <div className={styles.pair}>
        <Figure label={t('slideEditor.x')} spoken={t('slideEditor.xSpoken')} value={box.x} onChange={(x) => setBox({ x })} />
        <Figure label={t('slideEditor.y')} spoken={t('slideEditor.ySpoken')} value={box.y} onChange={(y) => setBox({ y })} />
        <Figure
          label={t('slideEditor.w')}
          spoken={t('slideEditor.wSpoken')}
          value={box.w}
          onChange={(w) => setBox({ w: Math.max(LIMITS.minW, w) })}
        />
        <Figure
          label={t('slideEditor.h')}
          spoken={t('slideEditor.hSpoken')}
          value={box.h}
          onChange={(h) => setBox({ h: Math.max(LIMITS.minH, h) })}
        />
        {animation.type !== 'none' && (
          <>
            <Figure label={t('slideEditor.length')} value={animation.durationMs} onChange={(durationMs) => setAnimation({ durationMs })} />
            <Figure label={t('slideEditor.delay')} value={animation.delayMs} onChange={(delayMs) => setAnimation({ delayMs })} />
          </>
        )}
      </div>
      {element.type === 'text' && <TextFields element={element} {...props} />}
      {element.type === 'shape' && <ShapeFields element={element} {...props} />}
      {element.type === 'image' && (
        <Labelled label={t('slideEditor.fit')}>
          <Choice
            value={element.fit}
            options={[
              { value: 'contain', text: t('slideEditor.fitContain') },
              { value: 'cover', text: t('slideEditor.fitCover') },
            ]}
            onChoose={(fit) => onChange({ ...element, fit })}
          />
        </Labelled>
      )}
    </>
  );
}

function TextFields({ element, onChange, pick }: FieldsProps<Of<'text'>>) {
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
            onBegin={pick.onBegin}
            onChange={(color) => pick.onPick(withStyle({ color }))}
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

const NEW_STROKE = { stroke: '#ffffff', strokeWidth: 2 };

function ShapeFields({ element, onChange, pick }: FieldsProps<Of<'shape'>>) {
  const t = useT();
  const { shape, fill, stroke, strokeWidth, radius } = element;
  return (
    <>
      <Paint
        name={t('slideEditor.fill')}
        colorName={t('slideEditor.fillColour')}
        color={fill}
        onSwitch={(on) => onChange({ ...element, fill: on ? NEW_FILL : null })}
        onBegin={pick.onBegin}
        onPick={(color) => pick.onPick({ ...element, fill: color })}
      />
      <Paint
        name={t('slideEditor.outline')}
        colorName={t('slideEditor.outlineColour')}
        color={stroke}
        onSwitch={(on) =>
          onChange({
            ...element,
            stroke: on ? NEW_STROKE.stroke : null,
            strokeWidth: on ? Math.max(NEW_STROKE.strokeWidth, strokeWidth) : strokeWidth,
          })
        }
        onBegin={pick.onBegin}
        onPick={(color) => pick.onPick({ ...element, stroke: color })}
      />
      <div className={styles.pair}>
        {stroke !== null && (
          <Figure
            label={t('slideEditor.outlineWidth')}
            value={strokeWidth}
            onChange={(typed) => onChange(heldToBounds({ ...element, strokeWidth: typed }))}
          />
        )}
        {shape === 'rect' && (
          <Figure
            label={t('slideEditor.cornerRadius')}
            value={radius}
            onChange={(typed) => onChange(heldToBounds({ ...element, radius: typed }))}
          />
        )}
      </div>
    </>
  );
}

interface PaintProps {
  name: string;
  colorName: string;
  /** Null while there is none. */
  color: string | null;
  onSwitch: (on: boolean) => void;
  onBegin: () => void;
  onPick: (color: string) => void;
}

const Paint = ({ name, colorName, color, onSwitch, onBegin, onPick }: PaintProps) => (
  <div className={styles.paint}>
    <Check checked={color !== null} onChange={onSwitch}>
      {name}
    </Check>
    {color !== null && <ColorPicker label={colorName} value={color} onBegin={onBegin} onChange={onPick} />}
  </div>
);

interface FigureProps {
  label: ReactNode & string;
  /** For screen readers, when the label is only a letter. */
  spoken?: string;
  value: number;
  onChange: (value: number) => void;
}

/** In whole numbers; an empty field is a 0. */
const Figure = ({ label, spoken, value, onChange }: FigureProps) => (
  <Labelled label={label}>
    <NumberField aria-label={spoken} value={String(Math.round(value))} onChange={(typed) => onChange(Number(typed))} />
  </Labelled>
);

/** While a number is being typed the slide shows what the library would keep of it: a corner with a radius below 0 cannot be drawn. */
const heldToBounds = (element: SlideElement): SlideElement => cleanElement(element, uid) ?? element;
