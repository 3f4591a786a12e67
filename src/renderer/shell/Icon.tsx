/*
 * Draws a named icon from `PATHS` as inline SVG; those listed in `FILLED` are filled with the
 * current text colour and have no stroke.
 */
import { PATHS } from './icons.ts';

export type IconName = keyof typeof PATHS;

const FILLED: readonly IconName[] = ['play', 'pause', 'stop', 'black', 'next', 'prev', 'record'];

/** The control around it carries the name. */
export function Icon({ name }: { name: IconName }) {
  return (
    <svg className="icon" viewBox="0 0 24 24" aria-hidden="true">
      <path d={PATHS[name]} {...(FILLED.includes(name) && { fill: 'currentColor', stroke: 'none' })} />
    </svg>
  );
}
