import type { ComponentProps } from 'react';

interface ToolButtonProps extends Omit<ComponentProps<'button'>, 'type' | 'className'> {
  /** For screen readers; also the tooltip, unless `title` says more. */
  name: string;
  /** Lies on a picture or in a list. */
  small?: boolean;
}

/** Shows a sign alone. */
export const ToolButton = ({ name, small = false, title = name, ...rest }: ToolButtonProps) => (
  <button type="button" className={`button quiet icon-only ${small ? 'small' : ''}`} aria-label={name} title={title} {...rest} />
);
