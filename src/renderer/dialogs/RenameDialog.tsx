/*
 * Renames an item of the open service or a file of the library with one shared form. RenameItem
 * and RenameFile supply the present name, a hint, whether an empty name is allowed, and how to
 * save. NameForm trims and checks the input, saves it, reports and closes. The item is looked up
 * in the studio state, while the file's name comes with the request.
 */
import { type FormEvent, useId, useState } from 'react';
import type { ServiceItem } from '../../shared/library/serviceItems.ts';
import type { DialogRequest } from '../kit/dialogRequest.ts';
import { Labelled } from '../kit/fields/Labelled.tsx';
import { Modal } from '../kit/modals/Modal.tsx';
import { SaveButtons } from '../kit/modals/SaveButtons.tsx';
import { notify, setError, useStudio } from '../kit/studio.ts';
import { useOnce } from '../kit/useOnce.ts';
import { useT } from '../kit/useT.ts';
import styles from './RenameDialog.module.css';
import { useCloseWith } from './useCloseWith.ts';

interface RenameDialogProps {
  of: DialogRequest<'rename'>;
  onClose: () => void;
}

export const RenameDialog = ({ of, onClose }: RenameDialogProps) =>
  of.target === 'item' ? <RenameItem id={of.id} onClose={onClose} /> : <RenameFile id={of.id} fileName={of.fileName} onClose={onClose} />;

function RenameFile({ id, fileName, onClose }: { id: string; fileName: string; onClose: () => void }) {
  const t = useT();
  // The last ending of one to eight letters or digits, for the hint: "talk.final.mp4" gives
  // ".mp4". Without a match exec returns null, the empty list stands in, and the dash is shown.
  const [ext = '—'] = /\.[a-z\d]{1,8}$/i.exec(fileName) ?? [];
  return (
    <NameForm
      name={fileName}
      hint={t('workspace.renameMediaHint', { ext })}
      mayBeEmpty={false}
      onSave={(typed) => orv.media.rename(id, typed)}
      onClose={onClose}
    />
  );
}

/** What the open service calls an item. */
function RenameItem({ id, onClose }: { id: string; onClose: () => void }) {
  const t = useT();
  // Undefined when no service is open or the item is no longer in it.
  const view = useStudio(({ state }) => state?.service?.items.find(({ item }) => item.id === id));
  // Stands before the early return because hooks must run in the same order at each render.
  useCloseWith(view, onClose);
  if (!view) return null;
  const { item, title } = view;
  const isHeading = item.type === 'header';
  // An item without a label shows its title here. That is why onSave makes no call for an
  // unchanged name: it would otherwise store that title as a label of the item's own. The form
  // still reports and closes as after a save.
  const name = isHeading ? item.title : (item.label ?? title);
  return (
    <NameForm
      name={name}
      hint={isHeading ? null : t('workspace.renameItemHint')}
      mayBeEmpty
      onSave={(typed) => (typed === name ? Promise.resolve() : orv.services.updateItem(renamed(item, typed)))}
      onClose={onClose}
    />
  );
}

/** A heading keeps its title when it is given none; everything else then goes by the name that it has in the library. */
function renamed(item: ServiceItem, name: string): ServiceItem {
  if (item.type === 'header') return { ...item, title: name || item.title };
  // The label is taken out, not set to an empty string: `??` above passes over null and undefined
  // alone, so an empty label would be shown as the name.
  const { label: _label, ...rest } = item;
  return name ? { ...rest, label: name } : rest;
}

interface NameFormProps {
  name: string;
  hint: string | null;
  mayBeEmpty: boolean;
  /**
   * Gets the trimmed name, which is empty only if mayBeEmpty allows it.
   */
  onSave: (name: string) => Promise<unknown>;
  onClose: () => void;
}

function NameForm({ name, hint, mayBeEmpty, onSave, onClose }: NameFormProps) {
  const t = useT();
  // The save buttons sit in the footer, outside the form element, and this id ties them to it.
  const form = useId();
  const [typed, setTyped] = useState(name);
  const { busy, once } = useOnce();

  async function save(event: FormEvent) {
    // Keeps the browser from submitting the form itself, which would load a page.
    event.preventDefault();
    const wanted = typed.trim();
    // Refused before anything is sent, and the dialog stays open for another name.
    if (!wanted && !mayBeEmpty) return setError(t('errors.nameNeeded'));
    if (!(await once(() => onSave(wanted)))) return;
    // After an emptied name the message falls back to the name from before.
    notify(t('item.updated', { title: wanted || name }));
    onClose();
  }

  return (
    <Modal
      title={t('workspace.renameTitle', { name })}
      size="sm"
      onClose={onClose}
      footer={
        <>
          <span />
          <SaveButtons form={form} busy={busy} onClose={onClose} />
        </>
      }
    >
      <form id={form} className={styles.form} onSubmit={save}>
        <Labelled label={t('workspace.nameField')}>
          <input
            className="field"
            data-autofocus
            maxLength={200}
            value={typed}
            onFocus={({ target }) => target.select()}
            onChange={({ target }) => setTyped(target.value)}
          />
        </Labelled>
        {hint && <p className="hint">{hint}</p>}
      </form>
    </Modal>
  );
}
