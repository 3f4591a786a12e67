import type { ComponentProps } from 'react';

interface ToolButtonProps extends Omit<ComponentProps<'button'>, 'type' | 'className'> {
  /** For screen readers. */
  name: string;
  /** Lies on a picture or in a list. */
  small?: boolean;
}

/** Shows a sign alone: its `title` says what it does and by which key. */
export const ToolButton = ({ name, small = false, ...rest }: ToolButtonProps) => (
  <button type="button" className={`button quiet icon-only ${small ? 'small' : ''}`} aria-label={name} {...rest} />
);
