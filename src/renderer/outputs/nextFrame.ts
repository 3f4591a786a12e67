/** The next picture on the screen. A window that shows none is not waited for. */
export function nextFrame(): Promise<unknown> {
  return new Promise((shown) => {
    requestAnimationFrame(shown);
    setTimeout(shown, 250);
  });
}
