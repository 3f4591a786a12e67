import { type PointerEvent as ReactPointerEvent, type RefObject, useEffect, useLayoutEffect, useState } from 'react';
import { STAGE_WIDGET_KEYS, type StageLayoutDef, type StageWidget } from '../../../shared/library/stageLayouts.ts';
import { CANVAS } from '../../../shared/outputs/placePicture.ts';
import { StageView } from '../../drawing/StageView.ts';
import { stageWords } from '../../drawing/stageContent.ts';
import { applyBoxAction, type Box } from '../../kit/canvasKeys.ts';
import { dragOnCanvas } from '../../kit/design/dragOnCanvas.ts';
import { Handles } from '../../kit/design/Handles.tsx';
import { spokenKeys } from '../../kit/keys.ts';
import { describeStageBox } from '../../kit/speech/describe.ts';
import { useStudio } from '../../kit/studio.ts';
import { useNow } from '../../kit/useNow.ts';
import { useT } from '../../kit/useT.ts';
import styles from './StageCanvas.module.css';
import { sampleState } from './sampleState.ts';
import { LIMITS, STEP, withWidget } from './widgets.ts';

interface StageCanvasProps {
  /** Has the focus when no widget is chosen. */
  canvas: RefObject<HTMLDivElement | null>;
  def: StageLayoutDef;
  selectedId: string | null;
  onSelect: (id: string | null) => void;
  onChange: (def: StageLayoutDef) => void;
  /** A drag was given up: all is to be as it was before. */
  onPutBack: () => void;
}

/** Pixels of the screen, from both edges of a widget that meet in its lower right corner: there it is resized. */
const CORNER = 14;

/** The layout as a stage screen shows it in the middle of a song, with a box over each widget. */
export function StageCanvas({ canvas, def, selectedId, onSelect, onChange, onPutBack }: StageCanvasProps) {
  const t = useT();
  const now = useNow();
  const clockFormat = useStudio(({ state }) => state?.settings['clock.format']) ?? '12h';
  const [view] = useState(() => new StageView());
  const selected = def.widgets.find(({ id }) => id === selectedId);

  useLayoutEffect(() => canvas.current?.prepend(view.element), [canvas, view]);
  useLayoutEffect(() => {
    view.draw(
      def,
      { state: sampleState(t, now), clockFormat, now, words: stageWords(t) },
      {
        selectedId,
        onPointerDown: (event, widget) => press(event, widget, isInCorner(event)),
        attributesOf: (widget) => ({
          role: 'button',
          tabindex: '0',
          'aria-label': describeStageBox(t, t(STAGE_WIDGET_KEYS[widget.kind]), widget),
          'aria-roledescription': t('stageEditor.widgetRole'),
          'aria-pressed': String(widget.id === selectedId),
          'aria-keyshortcuts': spokenKeys('widgetMove', 'widgetResize', 'widgetRemove', 'widgetLetGo'),
          'data-widget': widget.id,
        }),
      },
    );
  });
  // What was fitted with other letters may be too large.
  useEffect(() => {
    const fit = () => view.fit();
    document.fonts.addEventListener('loadingdone', fit);
    return () => document.fonts.removeEventListener('loadingdone', fit);
  }, [view]);

  function press(event: PointerEvent | ReactPointerEvent, widget: StageWidget, resizes: boolean) {
    // What is around it would let go of the widget.
    event.stopPropagation();
    if (event.button !== 0 || !canvas.current) return;
    onSelect(widget.id);
    dragOnCanvas(event, canvas.current, {
      size: { w: LIMITS.width, h: LIMITS.height },
      begins: ({ dx, dy }) => inSteps(dx) !== 0 || inSteps(dy) !== 0,
      onMove(way) {
        const [x, y] = [inSteps(way.dx), inSteps(way.dy)];
        const box = applyBoxAction(widget, resizes ? { kind: 'resize', dw: x, dh: y } : { kind: 'move', dx: x, dy: y }, LIMITS);
        onChange(withWidget(def, widget.id, box));
      },
      onCancel: onPutBack,
    });
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: a group of boxes, which needs no fieldset
    <div
      ref={canvas}
      className={styles.canvas}
      role="group"
      tabIndex={-1}
      aria-label={t('stageEditor.canvas', { count: def.widgets.length })}
      aria-description={t('stageEditor.canvasKeys')}
      onPointerDown={() => onSelect(null)}
      onFocus={({ target }) => target.dataset.widget !== undefined && onSelect(target.dataset.widget)}
    >
      {selected && <Handles box={onSlide(selected)} names={['se']} onPress={(event) => press(event, selected, true)} />}
    </div>
  );
}

const inSteps = (percent: number): number => Math.round(percent / STEP) * STEP;

function isInCorner({ target, clientX, clientY }: PointerEvent): boolean {
  if (!(target instanceof Element)) return false;
  const { right, bottom } = target.getBoundingClientRect();
  return right - clientX <= CORNER && bottom - clientY <= CORNER;
}

/** Handles are placed in pixels of a slide. */
const onSlide = ({ x, y, w, h }: Box): Box => ({
  x: (x / 100) * CANVAS.w,
  y: (y / 100) * CANVAS.h,
  w: (w / 100) * CANVAS.w,
  h: (h / 100) * CANVAS.h,
});
