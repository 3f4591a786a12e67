import { create } from 'zustand';
import type { KeyPress } from '../keys.ts';
import { uid } from '../texts.ts';

/** One row of a menu. Ids are unique within its level. */
export type MenuEntry = MenuAction | Submenu | { kind: 'separator'; id: string };

interface MenuRow {
  id: string;
  label: string;
  /** The label is a name that somebody gave. */
  named?: true;
  /** Removes or destroys something. */
  danger?: boolean | undefined;
  /** Stays in its place and can be read, but not chosen. */
  disabled?: boolean | undefined;
  /** Why it is disabled. */
  why?: string | undefined;
}

interface MenuAction extends MenuRow {
  kind?: never;
  onSelect(): void;
  /** The shortcut for the same, as "Delete". */
  keys?: string;
}

interface Submenu extends MenuRow {
  kind: 'submenu';
  entries: MenuEntry[];
}

/** Where a menu opens, in window coordinates: its right edge at `x`, under `below` or else over `y`. */
export interface Anchor {
  x: number;
  y: number;
  below: number;
}

export interface OpenMenu {
  id: string;
  label: string;
  entries: MenuEntry[];
  anchor: Anchor;
  opener: HTMLElement | null;
}

export const useMenuStore = create<{ menu: OpenMenu | null }>()(() => ({ menu: null }));

/** In the place of the open one: at a point, or at the element that opens it. */
export function openMenu(label: string, entries: MenuEntry[], opener: HTMLElement | null, point?: { x: number; y: number }): void {
  useMenuStore.setState({ menu: { id: uid(), label, entries, anchor: anchorOf(opener, point), opener } });
}

function anchorOf(opener: HTMLElement | null, point?: { x: number; y: number }): Anchor {
  if (point) return { x: point.x, y: point.y, below: point.y };
  const { right = 0, top = 0, bottom = 0 } = opener?.getBoundingClientRect() ?? {};
  return { x: right, y: top, below: bottom };
}

/** The focus goes back to the opener unless the operator has already gone elsewhere. */
export function closeMenu(refocus = true): void {
  const opener = useMenuStore.getState().menu?.opener;
  useMenuStore.setState({ menu: null });
  if (refocus && opener?.isConnected) opener.focus();
}

/** This element has opened the menu that is open. */
export const useMenuOpenFor = (element: HTMLElement | null): boolean =>
  useMenuStore(({ menu }) => element !== null && menu?.opener === element);

/** The menu key and Shift+F10 open the menu of the row that has the focus, at its ⋯ button. True when it was one of them. */
export function openByKey(event: KeyPress & Pick<Event, 'preventDefault'>, row: Element): boolean {
  if (event.key !== 'ContextMenu' && !(event.key === 'F10' && event.shiftKey)) return false;
  event.preventDefault();
  row.querySelector<HTMLElement>('[data-menu-button]')?.click();
  return true;
}
