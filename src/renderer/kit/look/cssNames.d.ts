import 'react';

declare module 'react' {
  /** A component sets the named values that its stylesheet reads: `style={{ '--tone': 'var(--good)' }}`. */
  interface CSSProperties {
    [name: `--${string}`]: string | number;
  }
}
