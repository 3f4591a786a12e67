/** Outlines on a grid of 24 by 24. */
const PATHS = {
  control: 'M4 7h8M18 7h2M4 17h2M12 17h8M12 7a3 3 0 1 0 6 0a3 3 0 1 0-6 0M6 17a3 3 0 1 0 6 0a3 3 0 1 0-6 0',
  stage: 'M3 4h18v12H3zM8 20h8M12 16v4',
  lyrics: 'M4 6h16M4 12h11M4 18h14',
  chords: 'M9 18V5l11-2v13M3 18a3 3 0 1 0 6 0a3 3 0 1 0-6 0M14 16a3 3 0 1 0 6 0a3 3 0 1 0-6 0',
  setlist: 'M10 6h11M10 12h11M10 18h11M3 5l2-1v5M3 15h3l-3 5h3',
  captions: 'M5 5h14a2 2 0 0 1 2 2v10a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V7a2 2 0 0 1 2-2zM7 15h5M16 15h1M7 11h2M13 11h4',
  more: 'M5 12h.01M12 12h.01M19 12h.01',
  close: 'M6 6l12 12M18 6L6 18',
  check: 'M5 12.500l4.5 4.500L19 7',
  chevron: 'M6 9l6 6 6-6',
  language: 'M3 12a9 9 0 1 0 18 0a9 9 0 1 0-18 0M3 12h18M12 3c3 2.5 4 5.5 4 9s-1 6.5-4 9c-3-2.5-4-5.5-4-9s1-6.5 4-9z',
  minus: 'M5 12h14',
  plus: 'M5 12h14M12 5v14',
  previous: 'M15 5l-7 7 7 7',
  next: 'M9 5l7 7-7 7',
  live: 'M12 12h.01M8 16a5.6 5.6 0 0 1 0-8M16 8a5.6 5.6 0 0 1 0 8M5 19a10 10 0 0 1 0-14M19 5a10 10 0 0 1 0 14',
  logo: 'M6 3h12a3 3 0 0 1 3 3v12a3 3 0 0 1-3 3H6a3 3 0 0 1-3-3V6a3 3 0 0 1 3-3zM8 12a4 4 0 1 0 8 0a4 4 0 1 0-8 0',
  black: 'M12 3a9 9 0 1 0 0 18a9 9 0 1 0 0-18zM6 18L18 6',
  clear: 'M9 5h11a1 1 0 0 1 1 1v12a1 1 0 0 1-1 1H9l-6-7zM11 9l6 6M17 9l-6 6',
  message: 'M4 4h16a1 1 0 0 1 1 1v11a1 1 0 0 1-1 1H9l-5 4V5a1 1 0 0 1 0-1zM8 9h8M8 13h5',
  audio: 'M4 9v6h4l5 4V5L8 9zM17 9a4.5 4.5 0 0 1 0 6',
} as const;

/**
 * Taken from the keys of PATHS, so a new drawing there is at once a valid name, and a removed one
 * makes its uses fail the type check. Each icon is a single path string: parts that do not touch
 * are parted by a new M within it, and a dot is a line of .01 length, as in `more`. Coordinates
 * must stay within 0 to 24, or the viewBox cuts them off.
 */
export type IconName = keyof typeof PATHS;

/** The control around it carries the name for screen readers; a class gives it another size or colour. */
export const RemoteIcon = ({ name, className = '' }: { name: IconName; className?: string | undefined }) => (
  <svg className={`icon ${className}`} viewBox="0 0 24 24" aria-hidden="true">
    <path d={PATHS[name]} />
  </svg>
);
