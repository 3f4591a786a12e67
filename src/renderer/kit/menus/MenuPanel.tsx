/*
 * Draws the open menu as a popover and steers it by keys, pointer and focus. The panel keeps a
 * stack of levels and shows just the last: entering a submenu pushes one, going back drops it. A
 * level is first shown, measured and placed, and then its active row takes the focus. While it
 * stands, listeners on the window close the menu through the shared store when something happens
 * elsewhere.
 */
import { type KeyboardEvent, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { cycleIndex } from '../lists/rovingIndex.ts';
import styles from './MenuPanel.module.css';
import { MenuRow, type Row } from './MenuRow.tsx';
import { closeMenu, type OpenMenu } from './menu.ts';
import { menuPlace } from './menuPlace.ts';

const BACK: Row[] = [
  { kind: 'back', id: '__back' },
  { kind: 'separator', id: '__sep' },
];

/** A menu and, in its place, the menus within it. */
export function MenuPanel({ menu }: { menu: OpenMenu }) {
  const [levels, setLevels] = useState([menu]);
  const back = levels.length > 1 ? () => setLevels(levels.slice(0, -1)) : null;
  // The key changes with the depth, so each level mounts anew: its first row is active again and
  // its listeners are its own.
  return <Level key={levels.length} menu={levels.at(-1) ?? menu} onBack={back} onEnter={(level) => setLevels([...levels, level])} />;
}

interface LevelProps {
  menu: OpenMenu;
  /** Null at the top. */
  onBack: (() => void) | null;
  onEnter: (level: OpenMenu) => void;
}

function Level({ menu, onBack, onEnter }: LevelProps) {
  const panel = useRef<HTMLDivElement>(null);
  const rows: Row[] = onBack ? [...BACK, ...menu.entries] : menu.entries;
  // Indexes into `rows` that can be active. In a submenu they begin 0, 2, 3: the way back, then
  // the entries after the separator. Disabled rows count, so that their reason can be read.
  const usable = rows.flatMap((row, index) => (row.kind === 'separator' ? [] : index));
  const [active, setActive] = useState(usable[0] ?? -1);

  useLayoutEffect(() => {
    const element = panel.current;
    if (!element) return;
    // Must come before measuring: a popover that is not shown has no size.
    element.showPopover();
    const size = { width: element.offsetWidth, height: element.scrollHeight };
    const { left, top, maxHeight } = menuPlace(menu.anchor, size, { width: innerWidth, height: innerHeight });
    Object.assign(element.style, { left: `${left}px`, top: `${top}px`, maxHeight: `${maxHeight}px` });
  }, [menu]);
  // Stands after the effect that shows the popover, since nothing in a hidden one can take the
  // focus.
  useLayoutEffect(() => panel.current?.querySelector<HTMLElement>(`[data-menu-index="${active}"]`)?.focus(), [active]);
  useEffect(() => closeFromOutside(menu.opener, panel.current), [menu]);

  const step = (backwards: boolean) => setActive(usable[cycleIndex(usable.length, usable.indexOf(active), backwards)] ?? -1);

  function choose(row: Row | undefined) {
    if (row?.kind === 'back') return onBack?.();
    if (!row || row.kind === 'separator' || row.disabled) return;
    // The submenu keeps the anchor and the opener, so it opens in the same place and gives the
    // focus back to the same element.
    if (row.kind === 'submenu') return onEnter({ ...menu, label: row.label, entries: row.entries });
    // Closed first, so that a dialog opened by `onSelect` finds the focus back on the opener and
    // can return it there later.
    closeMenu();
    row.onSelect();
  }

  // Null leaves the key to the browser, as ArrowLeft at the top level.
  function actionOf(key: string): (() => void) | null {
    const row = rows[active];
    switch (key) {
      case 'ArrowDown':
        return () => step(false);
      case 'ArrowUp':
        return () => step(true);
      case 'Home':
        return () => setActive(usable[0] ?? -1);
      case 'End':
        return () => setActive(usable.at(-1) ?? -1);
      case 'Escape':
        return onBack ?? (() => closeMenu());
      case 'ArrowLeft':
        return onBack;
      case 'ArrowRight':
        return row?.kind === 'submenu' ? () => choose(row) : null;
      case 'Enter':
      case ' ':
        return () => choose(row);
      case 'Tab':
        return () => closeMenu();
      default:
        return null;
    }
  }

  function press(event: KeyboardEvent) {
    // The studio's shortcuts hear nothing while a menu is open.
    event.stopPropagation();
    const action = actionOf(event.key);
    if (!action) return;
    event.preventDefault();
    // The key that opened the menu may still be held down: only steps go on.
    if (!event.repeat || event.key.startsWith('Arrow')) action();
  }

  return (
    <div
      ref={panel}
      popover="manual"
      className={`menu ${styles.panel}`}
      role="menu"
      aria-label={menu.label}
      data-menu={menu.label}
      tabIndex={-1}
      onKeyDown={press}
    >
      {rows.map((row, index) => (
        <MenuRow
          key={row.id}
          row={row}
          index={index}
          active={index === active}
          onHover={() => setActive(index)}
          onChoose={() => choose(row)}
        />
      ))}
    </div>
  );
}

/** Whatever happens elsewhere closes the menu; the focus is then where the operator went. */
function closeFromOutside(opener: HTMLElement | null, panel: HTMLElement | null): () => void {
  const listening = new AbortController();
  // Scrolling of inner elements does not bubble, so the window hears it only while capturing.
  const options = { capture: true, signal: listening.signal };
  const close = () => closeMenu(false);
  const openedAt = opener?.getBoundingClientRect();

  function press({ target }: Event) {
    // A press on the opener is left to its own click, which would else find the menu closed and
    // open it again.
    if (target instanceof Node && !panel?.contains(target) && !opener?.contains(target)) close();
  }
  /** Only when it takes the opener away from the menu: one that came before is still told after. */
  function scroll() {
    // Without an opener both places are undefined, so scrolling never closes the menu.
    const { x, y } = opener?.getBoundingClientRect() ?? {};
    if (x !== openedAt?.x || y !== openedAt?.y) close();
  }

  window.addEventListener('pointerdown', press, options);
  window.addEventListener('contextmenu', press, options);
  window.addEventListener('scroll', scroll, options);
  window.addEventListener('resize', close, options);
  // Also heard when the focus only moves within the page.
  window.addEventListener('blur', ({ target }) => target === window && close(), options);
  return () => listening.abort();
}
