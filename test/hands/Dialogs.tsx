/*
 * Renders a row of buttons and, for those that open something, one dialog at a time. A single
 * state value says which dialog is open, and the dialogs share one closer that sets it back to
 * null. The song dialog goes further: it holds a menu, a second dialog inside itself, and a
 * question whose answer can close it. Nothing typed into the fields is read; what matters is which
 * layer is open and takes the keys.
 */
import { useState } from 'react';
import { MenuButton } from '../../src/renderer/kit/menus/MenuButton.tsx';
import { Modal } from '../../src/renderer/kit/modals/Modal.tsx';
import { ask } from '../../src/renderer/kit/modals/questions.ts';
import { announce } from '../../src/renderer/kit/speech/announce.ts';
import { notify } from '../../src/renderer/kit/studio.ts';

/**
 * These words are also the button labels: 'song' gives “Open song”, the name by which the tests
 * find the button.
 */
type Kind = 'song' | 'theme' | 'report' | 'busy';

/** Buttons that open dialogs; some of these open others. */
export function Dialogs() {
  // One value instead of four flags, so opening one dialog replaces another; null means none.
  const [kind, open] = useState<Kind | null>(null);
  const close = () => open(null);
  return (
    <p>
      {(['song', 'theme', 'report', 'busy'] as const).map((each) => (
        <button key={each} type="button" className="button" onClick={() => open(each)}>
          Open {each}
        </button>
      ))}
      <button type="button" className="button" onClick={() => announce('Slide 2 of 5')}>
        Announce
      </button>
      <button type="button" className="button" disabled title="Only an Editor or above can delete songs. You are signed in as Operator.">
        Delete song
      </button>
      {kind === 'song' && <SongDialog onClose={close} />}
      {kind === 'theme' && (
        <Modal title="Theme" size="sm" onClose={close} footer={<Footer onClose={close} />}>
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
    </p>
  );
}

function SongDialog({ onClose }: { onClose: () => void }) {
  // Lives as long as the song dialog: closing that one takes the inner dialog with it, and
  // reopening starts at false.
  const [themes, setThemes] = useState(false);
  async function remove() {
    // The dialog stays mounted while the question waits. A No leaves it open and unchanged; a Yes
    // notifies first and then closes.
    if (!(await ask('Delete “Abide with Me”? You can undo this.'))) return;
    notify('Deleted');
    onClose();
  }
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
          <Footer onClose={onClose} />
        </>
      }
    >
      <label className="labelled">
        <span>Title</span>
        <input className="field" defaultValue="Be Thou My Vision" />
      </label>
      <label className="labelled">
        <span>Theme for this item</span>
        <select className="field">
          <option>Its own theme, or the default</option>
          <option>Evening</option>
        </select>
      </label>
      <p>
        <button type="button" className="button" onClick={() => setThemes(true)}>
          Themes…
        </button>
        <MenuButton label="More" entries={() => [{ id: 'copy', label: 'Duplicate', onSelect: () => notify('Duplicated') }]} />
      </p>
      {themes && (
        <Modal title="Themes" size="sm" onClose={() => setThemes(false)} footer={<Footer onClose={() => setThemes(false)} />}>
          <label className="labelled">
            <span>Name</span>
            <input className="field" />
          </label>
        </Modal>
      )}
    </Modal>
  );
}

/**
 * Both buttons just close. Save is the last stop of a dialog that uses this, so Tab from it wraps
 * round to Close.
 */
function Footer({ onClose }: { onClose: () => void }) {
  return (
    <>
      <button type="button" className="button large" onClick={onClose}>
        Cancel
      </button>
      <button type="button" className="button large main" onClick={onClose}>
        Save
      </button>
    </>
  );
}
