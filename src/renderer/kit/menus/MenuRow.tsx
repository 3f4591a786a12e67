/*
 * Draws one row of a menu: a line, the way back, or an entry with its shortcut or a submenu arrow.
 * It keeps no state; the panel says which row is active and hears of hovering and choosing.
 */
import { Icon } from '../look/Icon.tsx';
import { useT } from '../useT.ts';
import styles from './MenuRow.module.css';
import type { MenuEntry } from './menu.ts';

/** `back` leads out of a menu within a menu. */
export type Row = MenuEntry | { kind: 'back'; id: string };

interface MenuRowProps {
  row: Row;
  index: number;
  active: boolean;
  onHover: () => void;
  onChoose: () => void;
}

export function MenuRow({ row, index, active, onHover, onChoose }: MenuRowProps) {
  const t = useT();
  if (row.kind === 'separator') return <hr />;

  // Just the active row is a tab stop, and the panel finds the row to focus by `data-menu-index`.
  const button = {
    type: 'button',
    role: 'menuitem',
    tabIndex: active ? 0 : -1,
    'data-menu-index': index,
    'data-menu-item': row.id,
    onPointerMove: onHover,
    onClick: onChoose,
  } as const;
  if (row.kind === 'back') {
    return (
      <button {...button}>
        <span className={styles.back}>
          <Icon name="chevronRight" />
          {t('workspace.menuBack')}
        </span>
      </button>
    );
  }
  // A disabled row is marked by `aria-disabled` alone: it can still take the focus, and its click
  // reaches `onChoose`, which must ignore it.
  const { label, named, danger, disabled, why } = row;
  return (
    <button
      {...button}
      className={danger ? 'danger' : undefined}
      title={disabled ? why : undefined}
      aria-disabled={disabled}
      aria-haspopup={row.kind && 'menu'}
    >
      <span className="cut" data-i18n-skip={named}>
        {label}
      </span>
      {row.kind ? <Icon name="chevronRight" /> : row.keys && <span data-i18n-skip>{row.keys}</span>}
    </button>
  );
}
