/*
 * Draws the picture among its layers and lays a frame over it that can be dragged, resized,
 * cropped and moved by keys. The transform belongs to the owner: a drag keeps a draft of its own,
 * which covers the transform until the drop reports it once through onChange, while a key press
 * reports at once. Whether the frame is selected is the owner's state too, and the handles show
 * only while it is.
 */
import { type KeyboardEvent, type PointerEvent, useRef, useState } from 'react';
import type { PictureTransform } from '../../../shared/outputs/pictureTransforms.ts';
import {
  CANVAS,
  cropFrame,
  cssPlacement,
  type Handle,
  moveBy,
  resizeFrame,
  setSize,
  snapMove,
} from '../../../shared/outputs/placePicture.ts';
import type { ImageContent, LayerState } from '../../../shared/show/layers.ts';
import type { SnapGuide } from '../../../shared/show/snap.ts';
import { canvasAction } from '../../kit/canvasKeys.ts';
import { dragOnCanvas, type Way } from '../../kit/design/dragOnCanvas.ts';
import { Guides } from '../../kit/design/Guides.tsx';
import { Handles } from '../../kit/design/Handles.tsx';
import type { Modifiers } from '../../kit/keys.ts';
import { whole } from '../../kit/speech/describe.ts';
import { useT } from '../../kit/useT.ts';
import { MonitorView } from '../monitors/MonitorView.tsx';
import styles from './PlacementCanvas.module.css';

export interface PlacedPicture {
  picture: ImageContent;
  /** What is drawn with it. */
  layers: Partial<LayerState>;
  /** Where the picture stands among them. */
  layer: 'media' | 'background';
}

interface PlacementCanvasProps extends PlacedPicture {
  /** Null until it is known where the picture lies. */
  transform: PictureTransform | null;
  /** The handles choose the part that shows. */
  cropping: boolean;
  selected: boolean;
  onSelect: (selected: boolean) => void;
  /** Changes with the same key belong together. */
  onChange: (transform: PictureTransform, key?: string) => void;
}

/**
 * What a drag has come to so far: the place to draw, and the lines it has snapped to.
 */
interface Dragged {
  t: PictureTransform;
  guides: SnapGuide[];
}

/** Pixels of the screen. */
const SNAPS_WITHIN = 8;
const STEP = 1;
const STEP_WITH_CTRL = 10;

/** The picture as the screens will show it, with a frame to take hold of. */
export function PlacementCanvas({ picture, layers, layer, transform, cropping, selected, onSelect, onChange }: PlacementCanvasProps) {
  const t = useT();
  const canvas = useRef<HTMLDivElement>(null);
  const frame = useRef<HTMLButtonElement>(null);
  const [dragged, drag] = useState<Dragged | null>(null);
  // While a drag runs its draft wins, so the picture and the frame move together though the owner
  // has heard nothing yet.
  const shown = dragged?.t ?? transform;
  // The places that the picture brings along are left out, so that the monitor draws it only where
  // this editor says.
  const { perOutput: _perOutput, transform: _transform, ...plain } = picture;

  function take(event: PointerEvent, moved: (from: PictureTransform, way: Way, held: Modifiers) => Dragged) {
    // The canvas deselects on every press that reaches it. This one must not, whichever button it
    // was.
    event.stopPropagation();
    if (event.button !== 0 || !transform || !canvas.current) return;
    onSelect(true);
    // Kept beside the state because onDrop belongs to the render in which the drag began and would
    // read an old draft there. It stays null when nothing moved, so a mere click changes nothing.
    let latest: Dragged | null = null;
    dragOnCanvas(event, canvas.current, {
      size: CANVAS,
      onMove(way, held) {
        // Counts from the transform at the moment of the press, not from the last draft, so
        // snapping and limits do not add up along the way.
        latest = moved(transform, way, held);
        drag(latest);
      },
      onDrop() {
        drag(null);
        if (latest) onChange(latest.t);
      },
      onCancel: () => drag(null),
    });
  }
  const move = (event: PointerEvent) =>
    take(event, (from, { dx, dy, scale }, { altKey }) => {
      const moved = moveBy(from, dx, dy);
      // The distance is in pixels of the screen and the canvas has its own: at a scale of 0.5 it
      // snaps within 8 / 0.5 = 16 canvas pixels. Alt lets the picture go anywhere.
      return altKey ? { t: moved, guides: [] } : snapMove(moved, SNAPS_WITHIN / scale);
    });
  function resize(event: PointerEvent, handle: Handle) {
    // The arrow keys go on from here.
    event.preventDefault();
    frame.current?.focus();
    // Shift turns the lock round while it is held: a locked picture gets true !== true, which is
    // false, and is resized freely, an unlocked one keeps its shape. Cropping pays no heed to it.
    take(event, (from, { dx, dy }, { shiftKey }) => ({
      t: cropping ? cropFrame(from, handle, dx, dy) : resizeFrame(from, handle, dx, dy, from.lockAspect !== shiftKey),
      guides: [],
    }));
  }

  function press(event: KeyboardEvent<HTMLElement>) {
    const action = canvasAction(event, STEP, STEP_WITH_CTRL);
    // F2 makes the screens black, wherever the operator is.
    if (!action || !transform || event.key === 'F2') return;
    // Only keys that do something here are held back; all others travel on to the dialog and the
    // studio.
    event.preventDefault();
    event.stopPropagation();
    if (action.kind === 'move') onChange(moveBy(transform, action.dx, action.dy), 'nudge');
    if (action.kind === 'resize') {
      const { w, h } = transform;
      // Just the side that the key changes is handed over: with h at 300 and dh at 10 it is { h:
      // 310 }, without a width. The key differs from that of moving, so the two are not taken for
      // one change.
      onChange(setSize(transform, action.dw === 0 ? { h: h + action.dh } : { w: w + action.dw }), 'nudge-size');
    }
    if (action.kind === 'deselect') {
      onSelect(false);
      // The focus has to leave the frame as well: while the frame has it, Escape does not close
      // the surrounding dialog.
      canvas.current?.focus();
    }
  }

  const place = shown && cssPlacement(shown);
  // Opacity is for the picture. On the frame it would make the outline of a faint picture just as
  // faint.
  const { opacity: _opacity, ...framePlace } = place?.frame ?? {};
  return (
    <div ref={canvas} className={styles.canvas} tabIndex={-1} data-placing onPointerDown={() => onSelect(false)}>
      <MonitorView layers={{ ...layers, [layer]: shown ? { ...plain, transform: shown } : plain }} label={t('preview.slide')} />
      {shown && place && (
        <>
          <div className={styles.frames}>
            <button
              ref={frame}
              type="button"
              className={styles.frame}
              style={framePlace}
              data-i18n-skip
              aria-pressed={selected}
              aria-label={t('pictureEditor.selection', {
                name: picture.name,
                w: whole(shown.w),
                h: whole(shown.h),
                x: whole(shown.x),
                y: whole(shown.y),
              })}
              aria-description={t('pictureEditor.keys')}
              onFocus={() => onSelect(true)}
              onPointerDown={move}
              onKeyDown={press}
            >
              {cropping && <span className={styles.whole} style={place.picture} />}
            </button>
          </div>
          {dragged && <Guides guides={dragged.guides} />}
          {selected && <Handles box={shown} rotation={shown.rotation} crop={cropping} onPress={resize} />}
        </>
      )}
    </div>
  );
}
