/** What a control says of itself in its `title`. */
export interface Tip {
  text: string;
  about: Element;
}

const RESTS_MS = 400;

/** Tells which title is to be seen: where the mouse has come to rest, and at once where the keyboard has gone. */
export function watchTitles(show: (tip: Tip | null) => void): () => void {
  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  let under: Tip | null = null;
  let resting = 0;

  function hide() {
    clearTimeout(resting);
    show(null);
  }

  function leave() {
    // A title that has changed meanwhile stays as it is.
    if (under?.about.getAttribute('title') === '') under.about.setAttribute('title', under.text);
    under = null;
    hide();
  }

  function enter({ target }: Event) {
    const about = target instanceof Element ? target.closest('[title]') : null;
    if (about === (under?.about ?? null)) return;
    leave();
    const text = about?.getAttribute('title');
    if (!about || !text) return;
    const tip = { text, about };
    under = tip;
    // Else the browser shows it as well, in its own way. What has no other name keeps it.
    if (about.hasAttribute('aria-label') || about.textContent?.trim()) about.setAttribute('title', '');
    resting = window.setTimeout(() => show(tip), RESTS_MS);
  }

  function focus({ target }: Event) {
    if (!(target instanceof Element) || !target.matches(':focus-visible')) {
      // In a menu the focus follows the mouse, and the title waits for the mouse to rest.
      if (target !== under?.about) hide();
      return;
    }
    const text = target.getAttribute('title') || (under?.about === target && under.text);
    show(text ? { text, about: target } : null);
  }

  document.addEventListener('pointerover', enter, options);
  // Out of the window.
  document.addEventListener('pointerout', ({ relatedTarget }) => void (relatedTarget || leave()), options);
  document.addEventListener('focusin', focus, options);
  document.addEventListener('focusout', ({ relatedTarget }) => void (relatedTarget || hide()), options);
  for (const over of ['keydown', 'pointerdown', 'wheel']) document.addEventListener(over, hide, options);
  return () => {
    leave();
    listening.abort();
  };
}
