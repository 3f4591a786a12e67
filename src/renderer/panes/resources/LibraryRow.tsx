/*
 * Draws one row of a library list: a main button with the title and second line of the entry, and
 * next to it the actions that add, edit or delete it. The list supplies the props of the main
 * button, while the owner of the list decides which editor opens and what deleting does.
 */
import { memo } from 'react';
import type { Translator } from '../../../i18n/translator.ts';
import type { DialogRequest } from '../../kit/dialogRequest.ts';
import { Icon, type IconName } from '../../kit/look/Icon.tsx';
import { addToService } from '../service/addToService.ts';
import styles from './LibraryRow.module.css';
import type { ResourceRow } from './ResourceList.tsx';
import { RowActions } from './RowActions.tsx';
import { RESOURCE_KEYS, type Resource } from './resourceProps.ts';

/** A song or a presentation. */
export interface LibraryEntry extends Resource {
  second: string;
  /** What a screen reader says of the row. */
  spoken: string;
}

interface LibraryRowProps extends ResourceRow<LibraryEntry> {
  t: Translator;
  icon: IconName;
  editorOf: (id: string) => DialogRequest;
  onDelete: (entry: LibraryEntry) => void;
  deleteBlocked: string | undefined;
}

/**
 * Drawn again only when a prop changes by identity, so `editorOf` and `onDelete` should be stable
 * functions; a new one on each render of the owner would undo the memo.
 */
export const LibraryRow = memo(function LibraryRow(props: LibraryRowProps) {
  // What remains in `item` is spread on the main button, so `menuFor` is taken out first. The
  // actions get the same `tabIndex` as the button, which lets them enter and leave the tab order
  // with their row.
  const { t, resource, chosen, icon, editorOf, onDelete, deleteBlocked, menuFor: _menuFor, ...item } = props;
  const { id, label, second, spoken, draft } = resource;
  return (
    <li className={`row ${styles.row}`} data-state={chosen ? 'chosen' : undefined}>
      <Icon name={icon} />
      <button
        type="button"
        className="what"
        aria-label={chosen ? `${spoken}, ${t('workspace.stateSelected')}` : spoken}
        aria-keyshortcuts={RESOURCE_KEYS}
        data-i18n-skip
        {...item}
      >
        <span className="title cut">{label}</span>
        <span className="second cut">{second}</span>
      </button>
      <RowActions
        t={t}
        name={label}
        tabIndex={item.tabIndex}
        onAdd={() => addToService(draft, label)}
        editor={editorOf(id)}
        onDelete={() => onDelete(resource)}
        deleteBlocked={deleteBlocked}
      />
    </li>
  );
});
