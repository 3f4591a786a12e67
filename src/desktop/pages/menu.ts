import type { MenuItem, MenuRole } from '../desktop.ts';
import type { PageLink } from '../PageLink.ts';
import { button, element, ownPlace } from './Dialogs.ts';
import { afterPage, isForScreens } from './keys.ts';
import style from './menu.css?inline';

/** In pixels. The studio leaves them free above itself, from its first picture on. */
const ROW = 28;

/** By these the browser or the page does the same. */
const ROLE_KEYS: Partial<Record<MenuRole, string>> = {
  cut: 'Ctrl+X',
  copy: 'Ctrl+C',
  paste: 'Ctrl+V',
  selectAll: 'Ctrl+A',
  resetZoom: 'Ctrl+0',
  zoomIn: 'Ctrl++',
  zoomOut: 'Ctrl+-',
  fullScreen: 'F11',
  reload: 'Ctrl+R',
  developerTools: 'Ctrl+Shift+I',
};

/** The application's menu, above the page. While one of its lists is open it has the keyboard; the page then gets it back. */
export function drawMenu(link: PageLink): void {
  const room = new CSSStyleSheet();
  room.replaceSync(`:root { --menu-row: ${ROW}px }`);
  document.adoptedStyleSheets.push(room);

  let host: HTMLElement | null = null;
  let lists: HTMLElement[] = [];
  /** Who had the keyboard before a list took it. */
  let before: Element | null = null;
  const openList = () => lists.find((list) => list.matches(':popover-open'));
  const turnTo = (list: HTMLElement | undefined) => {
    openList()?.hidePopover();
    list?.showPopover();
    itemsOf(list)[0]?.focus();
  };
  const giveBack = () => {
    const nobody = document.activeElement === host || document.activeElement === document.body;
    if (nobody && before instanceof HTMLElement) before.focus();
  };

  link.on('shell:menu', (menu) => {
    host?.remove();
    const place = ownPlace(style);
    host = place.host;
    const bar = element('div', '');
    bar.setAttribute('role', 'menubar');
    place.root.append(bar);
    // biome-ignore lint/plugin: only the shell sends on this channel
    lists = (menu as MenuItem[]).map((entry, column) => {
      const list = makeList(entry, (row) => {
        // What acts on the page's own text needs the keyboard to be there.
        list.hidePopover();
        giveBack();
        link.send('shell:menuChosen', column, row);
      });
      const title = makeItem(entry);
      title.ariaHasPopup = 'menu';
      title.popoverTargetElement = list;
      title.onpointerenter = () => openList() && openList() !== list && turnTo(list);
      list.onbeforetoggle = () => {
        if (document.activeElement !== host) before = document.activeElement;
        list.style.left = `${title.offsetLeft}px`;
      };
      list.ontoggle = () => {
        if (!openList()) giveBack();
        else if (openList() === list && !list.matches(':focus-within')) itemsOf(list)[0]?.focus();
      };
      bar.append(title, list);
      return list;
    });
  });

  const take = (event: KeyboardEvent) => {
    const list = openList();
    if (!list || isForScreens(event)) return;
    // The show must not move with them.
    event.stopImmediatePropagation();
    const turn = event.key === 'ArrowLeft' ? -1 : 1;
    if (event.key === 'ArrowLeft' || event.key === 'ArrowRight') turnTo(lists.at((lists.indexOf(list) + turn) % lists.length));
    else if (event.key === 'Tab') list.hidePopover();
    else if (!walk(list, event.key)) return;
    event.preventDefault();
  };
  addEventListener('keydown', take, { capture: true });
  addEventListener('blur', ({ target }) => target === window && openList()?.hidePopover());
  afterPage(({ key, ctrlKey, altKey, shiftKey, metaKey }) => {
    if (ctrlKey || altKey || shiftKey || metaKey) return;
    if (key === 'F10' && !document.querySelector(':modal')) turnTo(lists[0]);
    if (key === 'F11') link.send('shell:fullScreen');
  });
}

function makeList({ label, entries = [] }: MenuItem, choose: (row: number) => void): HTMLElement {
  const list = element('div', '');
  list.popover = 'auto';
  list.setAttribute('role', 'menu');
  list.ariaLabel = label;
  for (const [row, entry] of entries.entries()) {
    if (entry === 'line') {
      list.append(element('hr', ''));
      continue;
    }
    const item = makeItem(entry);
    item.onpointermove = () => item.focus();
    item.onclick = () => entry.enabled !== false && choose(row);
    list.append(item);
  }
  return list;
}

function makeItem({ label, keys, role, enabled }: MenuItem): HTMLButtonElement {
  const item = button(label, () => {});
  item.setAttribute('role', 'menuitem');
  item.tabIndex = -1;
  item.ariaDisabled = String(enabled === false);
  // The page keeps the keyboard until a list takes it.
  item.onmousedown = (event) => event.preventDefault();
  const shown = keys ?? (role && ROLE_KEYS[role]);
  if (shown) item.append(element('kbd', navigator.platform.startsWith('Mac') ? shown.replace('Ctrl', '⌘') : shown));
  return item;
}

const itemsOf = (list: HTMLElement | undefined) => [...(list?.querySelectorAll('button') ?? [])];

/** Up, down and to the ends; false for another key. */
function walk(list: HTMLElement, key: string): boolean {
  const items = itemsOf(list);
  const at = items.findIndex((item) => item.matches(':focus'));
  const to = { ArrowDown: (at + 1) % items.length, ArrowUp: Math.max(at, 0) - 1, Home: 0, End: -1 }[key];
  if (to !== undefined) items.at(to)?.focus();
  return to !== undefined;
}
