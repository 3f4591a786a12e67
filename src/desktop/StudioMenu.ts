import type { Protocol } from 'devtools-protocol';
import type { MenuEntry, MenuRole } from './desktop.ts';
import type { PageSockets } from './PageSockets.ts';
import type { ShellPage } from './ShellPage.ts';

type Keys = Omit<Protocol.Input.DispatchKeyEventRequest, 'type'>;

const CONTROL = 2;
const SHIFT = 8;

/** What the page's text editing does, by the browser's own names; and what the browser does for a key, told apart by the keyboard's codes. */
const ROLE_KEYS: Partial<Record<MenuRole, Keys>> = {
  cut: { commands: ['cut'] },
  copy: { commands: ['copy'] },
  paste: { commands: ['paste'] },
  selectAll: { commands: ['selectAll'] },
  resetZoom: press('0', 'Digit0', 48, 19),
  zoomIn: press('=', 'Equal', 187, 21),
  zoomOut: press('-', 'Minus', 189, 20),
  developerTools: press('I', 'KeyI', 73, 31, CONTROL | SHIFT),
};

export interface StudioMenuNeeds {
  sockets: Pick<PageSockets, 'onMessage'>;
  /** Null until the studio is open. */
  page(): ShellPage | null;
  /** As if the operator had pressed them. */
  press(keys: Keys): void;
  toggleFullScreen(): void;
  quit(): void;
}

/** The application's menu; the studio's page draws it. */
export class StudioMenu {
  readonly #needs: StudioMenuNeeds;
  #entries: MenuEntry[] = [];

  constructor(needs: StudioMenuNeeds) {
    this.#needs = needs;
    const { sockets, page } = needs;
    sockets.onMessage('shell:menuChosen', (from, column, row) => {
      if (from === page()) this.#choose(Number(column), Number(row));
    });
    sockets.onMessage('shell:fullScreen', (from) => {
      if (from === page()) needs.toggleFullScreen();
    });
  }

  set(entries: MenuEntry[]): void {
    this.#entries = entries;
    this.show();
  }

  /** Also after every load of the page. */
  show(): void {
    this.#needs.page()?.send('shell:menu', this.#entries);
  }

  #choose(column: number, row: number): void {
    const list = this.#entries[column];
    const entry = list === 'line' ? list : list?.entries?.[row];
    if (!entry || entry === 'line' || entry.enabled === false) return;
    const { role, run } = entry;
    if (role === 'quit') this.#needs.quit();
    else if (role === 'reload') this.#needs.page()?.reload();
    else if (role === 'fullScreen') this.#needs.toggleFullScreen();
    else if (role) this.#needs.press(ROLE_KEYS[role] ?? {});
    run?.();
  }
}

function press(key: string, code: string, windowsVirtualKeyCode: number, linuxCode: number, modifiers = CONTROL): Keys {
  const nativeVirtualKeyCode = process.platform === 'linux' ? linuxCode : windowsVirtualKeyCode;
  return { key, code, modifiers, windowsVirtualKeyCode, nativeVirtualKeyCode };
}
