import type { ComponentProps } from 'react';

interface CheckProps extends Omit<ComponentProps<'input'>, 'type' | 'onChange'> {
  onChange: (checked: boolean) => void;
}

/** A box to tick, and after it the words that say what for. */
export const Check = ({ className = '', title, children, onChange, ...rest }: CheckProps) => (
  <label className={`check ${className}`} title={title}>
    <input type="checkbox" {...rest} onChange={({ target }) => onChange(target.checked)} />
    {children}
  </label>
);
