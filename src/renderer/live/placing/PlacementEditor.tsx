/*
 * Puts the canvas, the size buttons and the number fields around one placement and routes their
 * changes into the history that the owner passes in. A placement has one transform shared by all
 * outputs and, where wanted, one for a single output; the chosen target decides which of them is
 * shown and written. The tools all report to the same function, so undo and redo cover them alike.
 * Target, cropping and selection are only how the editor stands, and no part of the history.
 */
import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import type { PictureTransform } from '../../../shared/outputs/pictureTransforms.ts';
import { startingTransform } from '../../../shared/outputs/placePicture.ts';
import { HistoryButtons } from '../../kit/design/HistoryButtons.tsx';
import { Choice } from '../../kit/fields/Choice.tsx';
import { ctrlOf, isTypedInto } from '../../kit/keys.ts';
import { isOnTop } from '../../kit/modals/modalLayers.ts';
import { useStudio } from '../../kit/studio.ts';
import { useLatest } from '../../kit/useLatest.ts';
import { useT } from '../../kit/useT.ts';
import { type PlacedPicture, PlacementCanvas } from './PlacementCanvas.tsx';
import styles from './PlacementEditor.module.css';
import { PlacementFields } from './PlacementFields.tsx';
import type { PlacementHistory } from './placementHistory.ts';
import { SizeTools } from './SizeTools.tsx';
import { useNaturalSize } from './useNaturalSize.ts';

interface PlacementEditorProps extends PlacedPicture {
  history: PlacementHistory;
  /** An output may show it in another place than the rest. */
  perOutput?: boolean;
  /** After those for undo and redo. */
  buttons?: ReactNode;
  /** What becomes of the changes. */
  status: ReactNode;
}

/** Where a picture lies on the slide, how large, which part of it, how far turned. Stores nothing: its owner reads the history. */
export function PlacementEditor({ picture, layers, layer, history, perOutput = true, buttons, status }: PlacementEditorProps) {
  const t = useT();
  const editor = useRef<HTMLFieldSetElement>(null);
  const natural = useNaturalSize(picture.mediaUrl);
  const outputs = useStudio(({ state }) => state?.outputs) ?? [];
  const screens = outputs.filter(({ kind }) => kind === 'audience');
  // What was chosen, not what is in force: the target below is worked out from it in each render,
  // and null means all outputs.
  const [wanted, aimAt] = useState<string | null>(null);
  const [cropping, crop] = useState(false);
  const [selected, select] = useState(true);
  useUndoKeys(editor, history);

  // One that was removed meanwhile has no place of its own.
  const target = screens.some(({ id }) => id === wanted) ? wanted : null;
  const { transform: shared, outputTransforms } = history.placement;
  // For all outputs the shared place counts as its own, which is why a reset is possible there
  // too.
  const own = target === null ? shared : (outputTransforms[target] ?? null);
  // The nearest place wins: that of the output, then the shared one, then where the picture lies
  // by itself. The last needs the size of the loaded picture, so this is null until then. An
  // output that follows the shared place starts from it, and the first change gives it a whole
  // transform of its own.
  const transform = own ?? shared ?? (natural && startingTransform(natural, picture.fit));

  /** Null takes away what the target has of its own. */
  function put(next: PictureTransform | null, key?: string) {
    // The places of single outputs stay as they are when the shared one changes.
    if (target === null) return history.change({ transform: next, outputTransforms }, key);
    // The entry is taken out rather than set to null: with places for A and B, null for A leaves
    // only B in the map, and A follows the shared place again.
    const { [target]: _replaced, ...others } = outputTransforms;
    history.change({ transform: shared, outputTransforms: next ? { ...others, [target]: next } : others }, key);
  }

  return (
    <fieldset ref={editor} className={styles.editor} aria-label={t('pictureEditor.label')}>
      <div className={styles.canvas}>
        <PlacementCanvas
          picture={picture}
          layers={layers}
          layer={layer}
          transform={transform}
          cropping={cropping}
          selected={selected}
          onSelect={select}
          onChange={put}
        />
      </div>
      <div className={styles.tools}>
        <div className={styles.row}>
          {perOutput && (
            <Choice
              label={t('pictureEditor.appliesTo')}
              value={target}
              options={[
                { value: null, text: t('pictureEditor.allOutputs') },
                ...screens.map(({ id, name }) => ({
                  value: id,
                  text: outputTransforms[id] ? t('pictureEditor.outputOwn', { name }) : name,
                  named: true,
                })),
              ]}
              onChoose={aimAt}
            />
          )}
          {target !== null && own && (
            <button type="button" className="button" onClick={() => put(null)}>
              {t('pictureEditor.useShared')}
            </button>
          )}
          <HistoryButtons {...history} />
          {buttons}
        </div>
        <SizeTools
          natural={natural}
          transform={transform}
          cropping={cropping}
          canReset={own !== null}
          onCrop={(on) => {
            crop(on);
            // The handles that crop are drawn only for a selected picture, so switching needs the
            // selection with it.
            select(true);
          }}
          onChange={put}
        />
        {transform && <PlacementFields transform={transform} cropping={cropping} onChange={put} />}
        <div className={styles.status} role="status">
          {status}
        </div>
      </div>
    </fieldset>
  );
}

/** Ctrl+Z and Ctrl+Y are the picture's while it is placed, but for what is being typed and for dialogs that lie over the editor. */
function useUndoKeys(editor: RefObject<HTMLElement | null>, { undo, redo }: PlacementHistory): void {
  const press = useLatest((event: KeyboardEvent) => {
    // With Shift held the key arrives as a capital Z.
    const key = event.key.toLowerCase();
    // Alt is ruled out because AltGr is reported as Ctrl with Alt on Windows, where it types
    // characters.
    if (!ctrlOf(event) || event.altKey || (key !== 'z' && key !== 'y')) return;
    // A text field keeps its own undo, and an editor that lies under a dialog must not change
    // unseen.
    if (!editor.current || !isOnTop(editor.current) || isTypedInto(event.target)) return;
    event.preventDefault();
    // Keeps the same press from undoing something else in the studio as well: no element below the
    // window hears it, nor do listeners added to the window after this one.
    event.stopImmediatePropagation();
    // Ctrl+Z steps back; Ctrl+Shift+Z and Ctrl+Y both step forward.
    if (key === 'z' && !event.shiftKey) undo();
    else redo();
  });
  useEffect(() => {
    // Listens in the capture phase, ahead of the handlers on the elements, and wherever the focus
    // is. The removal has to name the same phase, or the listener would stay.
    window.addEventListener('keydown', press, { capture: true });
    return () => window.removeEventListener('keydown', press, { capture: true });
  }, [press]);
}
