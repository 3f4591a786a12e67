/*
 * Puts the design controls to work on plain React state: fields for colour, size and font, a box
 * to drag and resize, and the alignment buttons. The fields report the start of an edit apart from
 * its changes, and the caption counts those starts. The canvas keeps its box in slide units and
 * turns them into percentages for display.
 */
import { type PointerEvent, useRef, useState } from 'react';
import type { Box } from '../../src/renderer/kit/canvasKeys.ts';
import { AlignButtons } from '../../src/renderer/kit/design/AlignButtons.tsx';
import { dragOnCanvas, type Way } from '../../src/renderer/kit/design/dragOnCanvas.ts';
import { Handles } from '../../src/renderer/kit/design/Handles.tsx';
import { resizeBox } from '../../src/renderer/kit/design/resizeBox.ts';
import { ColorField } from '../../src/renderer/kit/fields/ColorField.tsx';
import { FieldRow } from '../../src/renderer/kit/fields/FieldRow.tsx';
import { FontField } from '../../src/renderer/kit/fields/FontField.tsx';
import { SliderField } from '../../src/renderer/kit/fields/SliderField.tsx';
import { CANVAS } from '../../src/shared/outputs/placePicture.ts';
import styles from './ControlsPage.module.css';
import { Group, State } from './State.tsx';

/** What slides, themes and pictures are designed with. */
export function Designs() {
  // Eight digits, the last two for opacity: cc is 204 of 255, or 80%. Both colour fields share
  // this value, but one of them offers opacity.
  const [color, setColor] = useState('#f5b454cc');
  const [size, setSize] = useState(96);
  const [font, setFont] = useState('Georgia');
  const [steps, setSteps] = useState(0);
  // Counts edits begun, not values passed through, so one long drag of the slider should add 1.
  // The font field has no onBegin and leaves the count alone.
  const begin = () => setSteps((before) => before + 1);
  return (
    <Group title="Design">
      <State name={`steps back: ${steps}`} width={304}>
        <div className={styles.column}>
          <ColorField label="Colour" value={color} opacity onBegin={begin} onChange={setColor} />
          <ColorField label="Outline colour" value={color} onBegin={begin} onChange={setColor} />
          <SliderField label="Largest size" value={size} least={12} most={200} unit="px" onBegin={begin} onChange={setSize} />
          <FieldRow label="Font">
            <FontField label="Font" value={font} onChange={setFont} />
          </FieldRow>
        </div>
      </State>
      <State name="a box that is larger than the slide">
        <Canvas />
      </State>
      <State name="places">
        <div>
          <AlignButtons disabled={false} onAlign={() => {}} />
        </div>
      </State>
    </Group>
  );
}

function Canvas() {
  const canvas = useRef<HTMLDivElement>(null);
  // Reaches from 480 to 2880 across, which is wider than the slide.
  const [box, setBox] = useState<Box>({ x: 480, y: 270, w: 2400, h: 540 });
  // The box in use is the one from the render in which the press came. Every move is worked out
  // from that box, so way has to be the whole distance since the press, not the step since the
  // last move.
  function drag(event: PointerEvent, moved: (way: Way) => Box) {
    if (!canvas.current) return;
    // A cancelled drag puts back the box as it was at the press.
    dragOnCanvas(event, canvas.current, { size: CANVAS, onMove: (way) => setBox(moved(way)), onCancel: () => setBox(box) });
  }
  // Percentages keep the box in place at whatever size the canvas is shown: percent(480, 1920)
  // gives 25%.
  const percent = (part: number, whole: number) => `${(part / whole) * 100}%`;
  return (
    <div ref={canvas} className={styles.canvas}>
      <button
        type="button"
        className={styles.box}
        style={{
          left: percent(box.x, CANVAS.w),
          top: percent(box.y, CANVAS.h),
          width: percent(box.w, CANVAS.w),
          height: percent(box.h, CANVAS.h),
        }}
        onPointerDown={(event) => drag(event, ({ dx, dy }) => ({ ...box, x: box.x + dx, y: box.y + dy }))}
      >
        {[box.x, box.y, box.w, box.h].map(Math.round).join(' ')}
      </button>
      <Handles box={box} onPress={(event, handle) => drag(event, (way) => resizeBox(box, handle, way, { w: 10, h: 4 }))} />
    </div>
  );
}
