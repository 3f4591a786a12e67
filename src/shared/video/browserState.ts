/** The web page on Live, as the operator browses it. */
export interface BrowserState {
  /** The address with which it went live. */
  home: string;
  /** Where it is now. */
  url: string;
  title: string;
  canGoBack: boolean;
  canGoForward: boolean;
  loading: boolean;
  /** 1 is the page's own size. */
  zoom: number;
  /** Why it was not loaded, in the browser's words. */
  error: string | null;
}

export const ZOOM_MIN = 0.25;
export const ZOOM_MAX = 5;
