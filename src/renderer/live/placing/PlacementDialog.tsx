import { type KeyboardEvent, useRef } from 'react';
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import { type PicturePlacement, samePlacement } from '../../../shared/show/picturePlacement.ts';
import { isSave } from '../../kit/keys.ts';
import { Modal } from '../../kit/modals/Modal.tsx';
import { SaveButtons } from '../../kit/modals/SaveButtons.tsx';
import { useOnce } from '../../kit/useOnce.ts';
import type { PlacedPicture } from './PlacementCanvas.tsx';
import styles from './PlacementDialog.module.css';
import { PlacementEditor } from './PlacementEditor.tsx';
import { usePlacementHistory } from './placementHistory.ts';

interface PlacementDialogProps extends PlacedPicture {
  title: string;
  saved: PicturePlacement;
  perOutput?: boolean;
  /** What the placement is for. */
  hint: string;
  /** The dialog closes when it has succeeded. */
  onSave: (placement: PicturePlacement) => Promise<void>;
  onClose: () => void;
}

/** Places a picture away from Preview, until it is saved. */
export function PlacementDialog({ title, saved, hint, onSave, onClose, ...placed }: PlacementDialogProps) {
  const dialog = useRef<HTMLDivElement>(null);
  const history = usePlacementHistory(saved, placed.picture.mediaUrl);
  const { busy, once } = useOnce();
  const unsaved = !samePlacement(history.placement, saved);

  async function save() {
    if (unsaved && (await once(() => onSave(history.placement)))) onClose();
  }
  function press(event: KeyboardEvent) {
    if (!isSave(event)) return;
    event.preventDefault();
    // The editor behind the dialog saves by the same key.
    event.stopPropagation();
    void save();
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it hears what is pressed anywhere in the dialog
    <div ref={dialog} onKeyDown={press}>
      <Modal
        title={title}
        named
        size="lg"
        unsaved={unsaved}
        onClose={onClose}
        // The frame around the picture is let go first.
        escapeCloses={() => !document.activeElement?.matches('[data-placing] [aria-pressed]')}
        footer={
          <>
            <span />
            <SaveButtons busy={busy} disabled={!unsaved} title={LOCAL_KEYS.save.keys[0]} onClick={save} onClose={onClose} />
          </>
        }
      >
        <div className={styles.room}>
          <PlacementEditor {...placed} history={history} status={hint} />
        </div>
      </Modal>
    </div>
  );
}
