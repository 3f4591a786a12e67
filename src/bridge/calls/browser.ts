/** All go to the web page on Live; without one they do nothing. */
export interface BrowserCalls {
  /** To an address, or to what a search finds for the words. */
  'browser.navigate'(typed: string): void;
  'browser.back'(): void;
  'browser.forward'(): void;
  'browser.reload'(): void;
  'browser.stop'(): void;
  /** 1 is the page's own size. */
  'browser.zoom'(factor: number): void;
}
