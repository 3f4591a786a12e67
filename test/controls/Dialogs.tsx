/*
 * Opens the studio's dialogs in the situations that are hard to get right: fields, no fields, too
 * much content, and an Escape that is refused. Dialogs holds which one is open, and each gets a
 * close function that clears it. The song dialog goes further, with a question, a menu and a
 * second dialog on top.
 */
import { useState } from 'react';
import { Labelled } from '../../src/renderer/kit/fields/Labelled.tsx';
import { MenuButton } from '../../src/renderer/kit/menus/MenuButton.tsx';
import { Modal } from '../../src/renderer/kit/modals/Modal.tsx';
import { ask } from '../../src/renderer/kit/modals/questions.ts';
import { SaveButtons } from '../../src/renderer/kit/modals/SaveButtons.tsx';
import { notify } from '../../src/renderer/kit/studio.ts';
import styles from './ControlsPage.module.css';
import { Bible } from './Fields.tsx';
import { Group, State } from './State.tsx';

/**
 * The captions beside the buttons; the keys are the kinds of dialog.
 */
const KINDS = {
  song: 'with fields, a question and a dialog over it',
  theme: 'nothing to fill in',
  report: 'longer than the window',
  busy: 'Escape has to wait',
} as const;
/**
 * Follows the keys of KINDS, but the buttons below come from a list written out again. A new kind
 * needs a place in that list and a dialog of its own.
 */
type Kind = keyof typeof KINDS;

/** Buttons that open dialogs; one of these opens others. */
export function Dialogs() {
  // One value for all four, so two of them cannot be open at once; null means none.
  const [kind, open] = useState<Kind | null>(null);
  const close = () => open(null);
  return (
    <Group title="Dialog and question">
      {(['song', 'theme', 'report', 'busy'] as const).map((each) => (
        <State key={each} name={KINDS[each]}>
          <button type="button" className="button" onClick={() => open(each)}>
            Open {each}
          </button>
        </State>
      ))}
      {kind === 'song' && <SongDialog onClose={close} />}
      {kind === 'theme' && (
        <Modal title="Theme" size="sm" onClose={close} footer={<SaveButtons onClick={close} onClose={close} />}>
          <p>Nothing to fill in here.</p>
        </Modal>
      )}
      {kind === 'report' && (
        <Modal title="Imported" onClose={close}>
          {Array.from({ length: 100 }, (_, index) => `Song ${index + 1}.cho`).map((name) => (
            <p key={name}>{name}</p>
          ))}
        </Modal>
      )}
      {kind === 'busy' && (
        <Modal title="Restoring" size="sm" onClose={close} escapeCloses={() => false}>
          <p>Escape waits until this is done.</p>
        </Modal>
      )}
    </Group>
  );
}

/**
 * Nothing is stored: the fields keep their own text, and saving closes the dialog just as
 * cancelling does.
 */
function SongDialog({ onClose }: { onClose: () => void }) {
  // A flag apart from the outer one, so closing Themes leaves the song open. Themes is rendered
  // inside the song dialog and goes away with it.
  const [themes, setThemes] = useState(false);
  const closeThemes = () => setThemes(false);
  async function remove() {
    // Waits for the answer. A no ends here, with the dialog still open and no message.
    if (!(await ask('Delete “Abide with Me”? You can undo this.'))) return;
    notify('Deleted');
    onClose();
  }
  // The footer is a fragment, so Delete stands beside the usual save buttons. The menu entry just
  // shows a message and leaves the dialog open.
  return (
    <Modal
      title="Be Thou My Vision"
      size="sm"
      onClose={onClose}
      footer={
        <>
          <button type="button" className="button large quiet danger" onClick={remove}>
            Delete
          </button>
          <SaveButtons onClick={onClose} onClose={onClose} />
        </>
      }
    >
      <Labelled label="Title">
        <input className="field" defaultValue="Be Thou My Vision" />
      </Labelled>
      <Labelled label="Translation">
        <Bible />
      </Labelled>
      <div className={styles.states}>
        <button type="button" className="button" onClick={() => setThemes(true)}>
          Themes…
        </button>
        <MenuButton label="More" entries={() => [{ id: 'copy', label: 'Duplicate', onSelect: () => notify('Duplicated') }]} />
      </div>
      {themes && (
        <Modal title="Themes" size="sm" onClose={closeThemes} footer={<SaveButtons onClick={closeThemes} onClose={closeThemes} />}>
          <Labelled label="Name">
            <input className="field" />
          </Labelled>
        </Modal>
      )}
    </Modal>
  );
}
