/** How the program keeps itself up to date. */
export type UpdateState =
  /** Run from its sources, it never does. */
  | { status: 'dev' }
  | { status: 'idle' }
  | { status: 'checking' }
  | { status: 'none'; checkedAt: string }
  /** `percent` is a whole number. */
  | { status: 'downloading'; version: string; percent: number }
  | { status: 'ready'; version: string }
  | { status: 'error'; message: string };
