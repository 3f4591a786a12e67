import { type ComponentProps, useLayoutEffect, useRef } from 'react';

interface TextAreaProps extends Omit<ComponentProps<'textarea'>, 'value' | 'onChange'> {
  value: string;
  onChange: (typed: string) => void;
}

/**
 * A field for several lines. What is typed stays in it untouched, so that Ctrl+Z takes back whole words: React would write each letter into the
 * field once more, and the browser then begins a new step. Another `value` than what was typed replaces it.
 */
export function TextArea({ value, onChange, className = '', ...rest }: TextAreaProps) {
  const field = useRef<HTMLTextAreaElement>(null);
  useLayoutEffect(() => {
    if (field.current && field.current.value !== value) field.current.value = value;
  }, [value]);
  return <textarea ref={field} className={`field ${className}`} {...rest} onChange={({ target }) => onChange(target.value)} />;
}
