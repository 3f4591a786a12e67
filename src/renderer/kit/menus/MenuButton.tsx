import { type KeyboardEvent, type MouseEvent, useState } from 'react';
import { Icon } from '../look/Icon.tsx';
import { ToolButton } from '../ToolButton.tsx';
import { closeMenu, type MenuEntry, openMenu, useMenuOpenFor } from './menu.ts';

interface MenuButtonProps {
  label: string;
  /** Asked when the menu opens. */
  entries: () => MenuEntry[];
  tabIndex?: number;
  /** The tooltip, when it says something else than the label. */
  title?: string;
}

/** The ⋯ of a row. What is pressed on it does not reach the row. */
export function MenuButton({ label, entries, tabIndex, title = label }: MenuButtonProps) {
  const [button, setButton] = useState<HTMLButtonElement | null>(null);
  const isOpen = useMenuOpenFor(button);

  function click(event: MouseEvent) {
    event.stopPropagation();
    if (isOpen) closeMenu();
    else openMenu(label, entries(), button);
  }
  function press(event: KeyboardEvent) {
    if (!['ArrowDown', 'Enter', ' '].includes(event.key)) return;
    event.preventDefault();
    event.stopPropagation();
    if (!event.repeat) openMenu(label, entries(), button);
  }

  return (
    <ToolButton
      ref={setButton}
      small
      tabIndex={tabIndex}
      title={title}
      name={label}
      aria-haspopup="menu"
      aria-expanded={isOpen}
      data-menu-button
      onPointerDown={(event) => event.stopPropagation()}
      onClick={click}
      onKeyDown={press}
    >
      <Icon name="more" />
    </ToolButton>
  );
}
