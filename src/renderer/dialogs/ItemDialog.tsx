/*
 * Edits one item of the open service. The outer component looks the item up in the studio's state,
 * and the form below works on its own copy, which reaches the service only when it is saved.
 * Whether it may be edited depends on the user's right and on the item's lock, and both can change
 * while the dialog is open. The fields, the buttons and the reason they show all follow from these
 * two.
 */
import { type FormEvent, useEffect, useId, useRef, useState } from 'react';
import type { ItemDescription } from '../../shared/library/itemDescriptions.ts';
import type { ServiceItem } from '../../shared/library/serviceItems.ts';
import { Icon } from '../kit/look/Icon.tsx';
import { Modal } from '../kit/modals/Modal.tsx';
import { SaveButtons } from '../kit/modals/SaveButtons.tsx';
import { lockText, useCan } from '../kit/rights.ts';
import { notify, useStudio } from '../kit/studio.ts';
import { useChanged } from '../kit/useChanged.ts';
import { useOnce } from '../kit/useOnce.ts';
import { useT } from '../kit/useT.ts';
import styles from './ItemDialog.module.css';
import { ItemFields } from './ItemFields.tsx';
import { PlanFields } from './PlanFields.tsx';
import { useCloseWith } from './useCloseWith.ts';
import { useItemLock } from './useItemLock.ts';

interface ItemDialogProps {
  itemId: string;
  onClose: () => void;
}

/** What an item of the open service shows, and what is planned for it. */
export function ItemDialog({ itemId, onClose }: ItemDialogProps) {
  // Turns undefined when the item or the whole service is gone. The form then disappears, and
  // `useCloseWith` is given the view for that case.
  const view = useStudio(({ state }) => state?.service?.items.find(({ item }) => item.id === itemId));
  useCloseWith(view, onClose);
  return view && <ItemForm view={view} onClose={onClose} />;
}

/** Changes a copy, which is stored as a whole. */
function ItemForm({ view, onClose }: { view: ItemDescription; onClose: () => void }) {
  const t = useT();
  // Links the save button to the form, since the footer stands outside it.
  const form = useId();
  const fields = useRef<HTMLFieldSetElement>(null);
  // Taken from the view once. Later changes to the view do not overwrite what was typed, though
  // its title and lock are still read live.
  const [item, change] = useState<ServiceItem>(view.item);
  const unsaved = useChanged(item);
  const { busy, once } = useOnce();
  const lock = useItemLock(item.id);
  const right = useCan('service.edit', 'service_item');
  // The answer to our own request for the lock comes first, then what the state says of the item.
  const holder = lock.holder ?? view.lockedBy;
  // Also true until the lock is ready, so nothing can be typed before it is known who holds the
  // item.
  const readOnly = !right.ok || holder !== null || !lock.ready;
  // Someone else's lock is told before a missing right, as it may pass by itself.
  const why = holder ? t('item.lockedTryLater', { lock: lockText(holder) }) : right.why;

  // Fields in a disabled fieldset cannot take the focus, so this waits until they are open. It
  // depends on `readOnly` alone: with the item among the dependencies, every keystroke would throw
  // the focus back to the first field.
  useEffect(() => {
    if (!readOnly) fields.current?.querySelector<HTMLElement>('input, select, textarea')?.focus();
  }, [readOnly]);

  async function save(event: FormEvent) {
    // Otherwise the browser would submit the form itself and load the page anew.
    event.preventDefault();
    // If saving fails, the dialog stays open with everything that was typed.
    if (!(await once(() => orv.services.updateItem(item)))) return;
    // A heading is named by its title as just edited, other items by the title in their view.
    notify(t('item.updated', { title: item.type === 'header' ? item.title : view.title }));
    onClose();
  }
  async function remove() {
    if (await once(() => orv.services.removeItem(item.id))) onClose();
  }

  return (
    <Modal
      title={item.type === 'header' ? t('item.section') : view.title}
      named={item.type !== 'header'}
      size="sm"
      unsaved={unsaved}
      onClose={onClose}
      footer={
        <>
          <button type="button" className="button large quiet danger" disabled={readOnly} title={why} onClick={remove}>
            {t('item.removeFromService')}
          </button>
          <SaveButtons
            form={form}
            disabled={readOnly}
            busy={busy}
            title={why}
            leave={readOnly ? t('common.close') : undefined}
            onClose={onClose}
          />
        </>
      }
    >
      {holder && (
        <p className={styles.lock} role="status">
          <Icon name="lock" />
          {t('item.lockedLook', { lock: lockText(holder) })}
        </p>
      )}
      <form id={form} noValidate onSubmit={save}>
        <fieldset ref={fields} className={styles.fields} disabled={readOnly}>
          <ItemFields item={item} hasPicture={view.mediaKind !== 'audio'} onChange={change} />
          <PlanFields item={item} onChange={change} />
        </fieldset>
      </form>
    </Modal>
  );
}
