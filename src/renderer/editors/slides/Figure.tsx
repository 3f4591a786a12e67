import { cleanElement, type SlideElement } from '../../../shared/library/slideDocs.ts';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { NumberField } from '../../kit/fields/NumberField.tsx';
import { uid } from '../../kit/texts.ts';

interface FigureProps {
  label: string;
  /** For screen readers, when the label is only a letter. */
  spoken?: string;
  value: number;
  onChange: (value: number) => void;
}

/** In whole numbers; an empty field is a 0. */
export const Figure = ({ label, spoken, value, onChange }: FigureProps) => (
  <Labelled label={label}>
    <NumberField aria-label={spoken} value={String(Math.round(value))} onChange={(typed) => onChange(Number(typed))} />
  </Labelled>
);

/** While a number is being typed the slide shows what the library would keep of it: a corner with a radius below 0 cannot be drawn. */
export const heldToBounds = (element: SlideElement): SlideElement => cleanElement(element, uid) ?? element;
