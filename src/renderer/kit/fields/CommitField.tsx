import { type ComponentProps, type KeyboardEvent, useLayoutEffect, useRef } from 'react';

interface CommitFieldProps extends ComponentProps<'input'> {
  value: string;
  /** Trimmed, and another text than `value`. False when it was refused. */
  onCommit: (text: string) => Promise<boolean>;
}

/** Saves what was typed when the operator leaves it. Escape takes that back; a value that is changed elsewhere replaces it. */
export function CommitField({ value, onCommit, required = false, ...rest }: CommitFieldProps) {
  const field = useRef<HTMLInputElement>(null);
  useLayoutEffect(() => {
    if (field.current) field.current.value = value;
  }, [value]);

  async function commit(input: HTMLInputElement) {
    const text = input.value.trim();
    const stays = text === value || (required && !text) || !(await onCommit(text));
    if (stays) input.value = value;
  }
  function press(event: KeyboardEvent<HTMLInputElement>) {
    const { key, currentTarget } = event;
    if (event.nativeEvent.isComposing || (key !== 'Enter' && key !== 'Escape')) return;
    if (key === 'Escape') currentTarget.value = value;
    currentTarget.blur();
  }
  return <input ref={field} {...rest} defaultValue={value} data-commits onBlur={({ target }) => commit(target)} onKeyDown={press} />;
}
