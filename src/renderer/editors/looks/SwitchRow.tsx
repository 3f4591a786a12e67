import { Check } from '../../kit/fields/Check.tsx';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { useT } from '../../kit/useT.ts';

interface SwitchRowProps {
  label: string;
  on: boolean;
  onChange: (on: boolean) => void;
}

/** For what may be there or not, before the fields that say how it looks. */
export function SwitchRow({ label, on, onChange }: SwitchRowProps) {
  const t = useT();
  return (
    <FieldRow label={label}>
      <Check aria-label={label} checked={on} onChange={onChange}>
        {t('designer.on')}
      </Check>
    </FieldRow>
  );
}
