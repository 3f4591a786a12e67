import type { Translator } from '../../../i18n/translator.ts';
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import type { DialogRequest } from '../../kit/dialogRequest.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { openingButton } from '../../kit/opening.ts';

interface RowActionsProps {
  t: Translator;
  /** Of what the row stands for. */
  name: string;
  /** That of the row: Tab comes to the buttons of one row only. */
  tabIndex: number;
  onAdd: () => void;
  /** The dialog in which it is changed. */
  editor?: DialogRequest;
  onDelete?: () => void;
  /** Why the operator may not delete it. */
  deleteBlocked?: string | undefined;
}

/** The buttons of a library row, seen while the mouse or the focus is on it. */
export function RowActions({ t, name, tabIndex, onAdd, editor, onDelete, deleteBlocked }: RowActionsProps) {
  const button = { type: 'button', className: 'button quiet small icon-only', tabIndex } as const;
  return (
    <span className="actions">
      <button
        {...button}
        title={t('resources.addHint', { key: LOCAL_KEYS.listAdd.keys[0] })}
        aria-label={t('resources.addLabel', { name })}
        onClick={firstClick(onAdd)}
      >
        <Icon name="plus" />
      </button>
      {editor && (
        <button {...button} aria-label={t('resources.editLabel', { name })} {...openingButton(t, editor, t('common.edit'))}>
          <Icon name="edit" />
        </button>
      )}
      {onDelete && (
        <button
          {...button}
          title={deleteBlocked ?? t('common.delete')}
          aria-label={deleteBlocked ?? t('resources.deleteLabel', { name })}
          disabled={deleteBlocked !== undefined}
          onClick={onDelete}
        >
          <Icon name="trash" />
        </button>
      )}
    </span>
  );
}
