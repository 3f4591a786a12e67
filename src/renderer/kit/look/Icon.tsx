import { PATHS } from './icons.ts';

export type IconName = keyof typeof PATHS;

const FILLED: readonly IconName[] = ['play', 'pause', 'stop', 'black', 'next', 'prev', 'record'];

/** The control around it carries the name for screen readers; a class gives it another size or colour. */
export function Icon({ name, className = '' }: { name: IconName; className?: string | undefined }) {
  return (
    <svg className={`icon ${className}`} viewBox="0 0 24 24" aria-hidden="true">
      <path d={PATHS[name]} {...(FILLED.includes(name) && { fill: 'currentColor', stroke: 'none' })} />
    </svg>
  );
}
