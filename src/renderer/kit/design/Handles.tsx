import type { PointerEvent } from 'react';
import { CANVAS, HANDLES, type Handle, sideOf, turned } from '../../../shared/outputs/placePicture.ts';
import type { Box } from '../canvasKeys.ts';
import styles from './Handles.module.css';

interface HandlesProps {
  /** In pixels of the slide. */
  box: Box;
  /** Degrees, clockwise about its middle. */
  rotation?: number;
  names?: readonly Handle[];
  /** They choose the part of a picture that shows. */
  crop?: boolean;
  onPress: (event: PointerEvent, handle: Handle) => void;
}

const CURSORS = ['ew-resize', 'nwse-resize', 'ns-resize', 'nesw-resize'];

/** By which the chosen box of a slide is resized. Those that lie off the slide wait at its edge. They belong into the element that shows the slide. */
export const Handles = ({ box, rotation = 0, names = HANDLES, crop = false, onPress }: HandlesProps) => (
  <div className={styles.handles} data-crop={crop} aria-hidden="true">
    {names.map((name) => {
      const { x, y, out, cursor, far } = placeOf(name, box, rotation);
      return (
        <span
          key={name}
          data-handle={name}
          className={styles.handle}
          style={{ '--x': `${x}%`, '--y': `${y}%`, '--out-x': out.x, '--out-y': out.y, cursor, zIndex: -far }}
          onPointerDown={(event) => {
            event.stopPropagation();
            onPress(event, name);
          }}
        />
      );
    })}
  </div>
);

function placeOf(handle: Handle, { x, y, w, h }: Box, rotation: number) {
  const side = sideOf(handle);
  const from = turned((side.x * w) / 2, (side.y * h) / 2, rotation);
  const at = { x: x + w / 2 + from.x, y: y + h / 2 + from.y };
  const out = turned(side.x, side.y, rotation);
  const eighth = Math.round(Math.atan2(out.y, out.x) / (Math.PI / 4));
  return {
    x: (at.x / CANVAS.w) * 100,
    y: (at.y / CANVAS.h) * 100,
    out,
    cursor: CURSORS[(eighth + 8) % 4],
    // Of several that wait in the same place, the nearest one is on top.
    far: Math.round(Math.hypot(off(at.x, CANVAS.w), off(at.y, CANVAS.h))),
  };
}

const off = (at: number, length: number): number => Math.max(0, -at, at - length);
