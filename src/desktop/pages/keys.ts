/** Keys that work inside the page's own texts, together with Control or Command. */
const EDITING = /^(?:[acvxyz]|arrow.*|home|end|backspace|delete|insert|enter)$/;
const ZOOM = /^[-+=0]$/;
const DEVELOPERS = /^(?:f5|f12|r|i|j|c)$/;
const BROWSER_KEYS = /^(?:f\d+|browser.*)$/;

/** With these the operator changes what people see, at once and wherever the keyboard is: the shell leaves them to the page. */
export const isForScreens = ({ key }: KeyboardEvent): boolean => /^F[123]$/.test(key);

/** An output shows pictures: no key may open, close or print anything there. Its page still hears them. */
export function keepEveryKey(): void {
  addEventListener('keydown', (event) => event.preventDefault(), { capture: true });
}

/** What the studio's page leaves alone must start nothing in the browser: no new window, no print, no search bar. */
export function keepBrowserKeysOut(development: boolean): void {
  afterPage((event) => {
    const key = event.key.toLowerCase();
    const control = event.ctrlKey || event.metaKey;
    if (development && DEVELOPERS.test(key) && (control || key.startsWith('f'))) return;
    const browsers = control ? !EDITING.test(key) && !ZOOM.test(key) : BROWSER_KEYS.test(key) || (event.altKey && key.length > 1);
    if (browsers) event.preventDefault();
  });
}

/** Takes the keys that the page has left alone. */
export function afterPage(take: (event: KeyboardEvent) => void): void {
  const last = (event: KeyboardEvent) => {
    if (!event.defaultPrevented) take(event);
  };
  // Added anew at each key, so that it stands behind every listener of the page.
  const arm = () => {
    removeEventListener('keydown', last);
    addEventListener('keydown', last);
  };
  addEventListener('keydown', arm, { capture: true });
}
