/*
 * Shows a chooser for the type of one motion and, unless that type is 'none', a box for its length
 * between 50 and 5000 ms. It holds no state: each change goes to `onChange` as a copy of the
 * motion with one value replaced, so the length outlives a switch to 'none' and back.
 */
import type { TemplateMotion } from '../../../shared/library/templates.ts';
import type { MOTIONS } from '../../kit/design/templateNames.ts';
import { Choice } from '../../kit/fields/Choice.tsx';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { useT } from '../../kit/useT.ts';
import { NumberBox } from './NumberBox.tsx';

interface MotionFieldsProps {
  label: string;
  motion: TemplateMotion;
  /** What its types are called. */
  types: typeof MOTIONS;
  /**
   * Gets the whole motion, so the caller can store it in place of the old one.
   */
  onChange: (motion: TemplateMotion) => void;
}

/** How the band comes or goes, and how long that takes. */
export function MotionFields({ label, motion, types, onChange }: MotionFieldsProps) {
  const t = useT();
  return (
    <FieldRow label={label}>
      <Choice
        label={label}
        value={motion.type}
        options={types.map(({ value, text }) => ({ value, text: t(text) }))}
        onChoose={(type) => onChange({ ...motion, type })}
      />
      {motion.type !== 'none' && (
        <NumberBox
          label={t('designer.lengthOf', { label })}
          value={motion.durationMs}
          least={50}
          most={5000}
          step={50}
          unit="ms"
          onChange={(durationMs) => onChange({ ...motion, durationMs })}
        />
      )}
    </FieldRow>
  );
}
