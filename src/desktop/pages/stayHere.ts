/** The page never leaves its address; loading again is allowed. */
export function stayHere(): void {
  navigation.addEventListener('navigate', (event) => {
    if (event.cancelable && event.navigationType !== 'reload' && !event.hashChange) event.preventDefault();
  });
  // A file dropped beside a drop zone would be opened in place of the page.
  for (const kind of ['dragover', 'drop'] as const) {
    addEventListener(kind, (event) => {
      if (event.defaultPrevented) return;
      event.preventDefault();
      if (event.dataTransfer) event.dataTransfer.dropEffect = 'none';
    });
  }
}

/** The browser then asks its owner before it closes the window; a page that only loads again is let go. */
export function askBeforeClosing(): void {
  let loadsAgain = false;
  navigation.addEventListener('navigate', ({ navigationType }) => {
    loadsAgain = navigationType === 'reload';
  });
  addEventListener('beforeunload', (event) => {
    if (!loadsAgain) event.preventDefault();
    loadsAgain = false;
  });
}
