/*
 * Shows one row with a choice for horizontal alignment and, if options for it are given, a second
 * for vertical alignment. It keeps no state: the style comes in, and the chosen value goes out
 * through `onChange`.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { TextStyle } from '../../../shared/library/textStyles.ts';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { Radios } from '../../kit/fields/Radios.tsx';

type Options<Value> = readonly { value: Value; label: PlainKey }[];

interface AlignFieldsProps {
  /**
   * Names the row and both groups of radios.
   */
  label: string;
  style: Pick<TextStyle, 'align' | 'valign'>;
  across: Options<TextStyle['align']>;
  /** None for words whose box is as high as their line. */
  down?: Options<TextStyle['valign']> | undefined;
  /**
   * Gets only the direction that was chosen, so the caller must merge it into the style.
   */
  onChange: (changes: Partial<Pick<TextStyle, 'align' | 'valign'>>) => void;
}

/** Where the words stand in their box. */
export const AlignFields = ({ label, style: { align, valign }, across, down, onChange }: AlignFieldsProps) => (
  <FieldRow label={label}>
    <Radios label={label} value={align} options={across} onChange={(chosen) => onChange({ align: chosen })} />
    {down && <Radios label={label} value={valign} options={down} onChange={(chosen) => onChange({ valign: chosen })} />}
  </FieldRow>
);
