/*
 * Puts each dialog into a closed shadow root of its own and opens it as a modal. The set holds the
 * hosts of open dialogs; as long as it has one, listeners on the window stop key events in the
 * capture phase. The function that show returns takes the host out of both the set and the
 * document.
 */
import style from './dialogs.css?inline';
import { isForScreens } from './keys.ts';

/** The shell's own dialogs, out of reach of the page's scripts and styles. They keep their keys to themselves. */
export class Dialogs {
  readonly #open = new Set<HTMLElement>();

  constructor() {
    const keepKeys = (event: KeyboardEvent) => {
      // The default action stays, so typing and Tab still work inside the dialog.
      if (this.#open.size > 0 && !isForScreens(event)) event.stopImmediatePropagation();
    };
    for (const kind of ['keydown', 'keypress', 'keyup'] as const) addEventListener(kind, keepKeys, { capture: true });
  }

  /** Answers what closes it. */
  show(dialog: HTMLDialogElement, onDismissed: () => void): () => void {
    const { host, root } = ownPlace(style);
    this.#open.add(host);
    dialog.oncancel = (event) => {
      // Escape alone must not close it: that is left to the function returned below.
      event.preventDefault();
      onDismissed();
    };
    root.append(dialog);
    // Throws unless the dialog is already in the document.
    dialog.showModal();
    return () => {
      this.#open.delete(host);
      host.remove();
    };
  }
}

/** Only the studio's named values reach in. */
export function ownPlace(style: string): { host: HTMLElement; root: ShadowRoot } {
  const host = document.createElement('div');
  const root = host.attachShadow({ mode: 'closed' });
  root.append(element('style', style));
  document.documentElement.append(host);
  return { host, root };
}

export function element<K extends keyof HTMLElementTagNameMap>(name: K, text: string): HTMLElementTagNameMap[K] {
  const made = document.createElement(name);
  made.textContent = text;
  return made;
}

export function button(text: string, press: () => void): HTMLButtonElement {
  const made = element('button', text);
  made.type = 'button';
  made.onclick = press;
  return made;
}
