import type { BrowserInput } from '../../shared/video/browserInput.ts';
import type { BrowserState } from '../../shared/video/browserState.ts';
import type { Pace } from './PictureWatcher.ts';

/** For the web page on Live. */
export type PageOrder =
  | { kind: 'navigate'; url: string }
  | { kind: 'back' | 'forward' | 'reload' | 'stop' }
  | { kind: 'zoom'; factor: number }
  | { kind: 'input'; input: BrowserInput };

/** What the main process wants of the process that has the web pages: also which one is on Live, and which one the room hears. */
export type WebOrder = PageOrder | { kind: 'live'; url: string | null } | { kind: 'audible'; url: string | null };

/** What one page of ours wants to see. */
export interface WebView extends Pace {
  url: string;
  /** It wants to know the shape of the pointer, too. */
  pointer: boolean;
}

export type WebNews = { kind: 'browser'; browser: BrowserState | null } | { kind: 'log'; level: 'info' | 'warn' | 'error'; line: string };
