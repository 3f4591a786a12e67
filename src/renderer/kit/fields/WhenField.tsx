import type { ComponentProps } from 'react';
import { useT } from '../useT.ts';

interface WhenFieldProps extends Omit<ComponentProps<'input'>, 'type' | 'value' | 'onChange'> {
  type: 'date' | 'time';
  /** "2026-06-14" or "09:30"; empty while nothing is chosen. */
  value: string;
  onChange: (value: string) => void;
}

/** For a day or a time of day, in the order of the operator's language. The browser takes that order when it makes the field. */
export function WhenField({ onChange, ...rest }: WhenFieldProps) {
  const { locale } = useT();
  return <input key={locale} lang={locale} className="field" {...rest} onChange={({ target }) => onChange(target.value)} />;
}
