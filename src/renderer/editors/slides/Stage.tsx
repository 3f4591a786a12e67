/*
 * Draws the current slide and lays a button over each element, turning presses, drags and keys on
 * these into steps for `onEdit`. The presentation itself is held outside and comes in as `edited`;
 * the stage's own state is the drag under way, so a moving box is drawn from that and joins the
 * draft when it is dropped. A press first ends any typing and chooses the element, and may then
 * become a drag. While `typed` is set, the text field takes the place of the handles, and its
 * words go into `edited.typed` until the typing ends.
 */
import { type KeyboardEvent, type PointerEvent, type RefObject, useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { SlideElement } from '../../../shared/library/slideDocs.ts';
import type { Background } from '../../../shared/library/themes.ts';
import { CANVAS, cssBox, type Handle } from '../../../shared/outputs/placePicture.ts';
import { type SnapGuide, snap } from '../../../shared/show/snap.ts';
import { type Box, type CanvasAction, canvasAction } from '../../kit/canvasKeys.ts';
import { dragOnCanvas } from '../../kit/design/dragOnCanvas.ts';
import { Guides } from '../../kit/design/Guides.tsx';
import { Handles } from '../../kit/design/Handles.tsx';
import { resizeBox } from '../../kit/design/resizeBox.ts';
import { spokenKeys } from '../../kit/keys.ts';
import { announce } from '../../kit/speech/announce.ts';
import { describeSlideElement } from '../../kit/speech/describe.ts';
import { readingOrder } from '../../kit/speech/readingOrder.ts';
import { useT } from '../../kit/useT.ts';
import { SlideCanvas } from '../../live/thumbnails/SlideCanvas.tsx';
import {
  beginTyping,
  choose,
  chosenElement,
  currentSlide,
  type EditedSlides,
  endTyping,
  type SlidesStep,
  withBox,
} from './editedSlides.ts';
import { LIMITS } from './elements.ts';
import styles from './Stage.module.css';
import { StageText } from './StageText.tsx';
import { slideLayers } from './slideLayers.ts';

interface StageProps {
  edited: EditedSlides;
  /**
   * Takes a function from the latest state to the next, not a finished state, so that several
   * steps sent from one event build on each other.
   */
  onEdit: (step: SlidesStep) => void;
  /** What lies behind slides that have no background of their own. */
  ground: Background;
  /** For keys that change the chosen element. */
  onAction: (action: CanvasAction) => void;
  /** The id of an element that is to have the focus as soon as it is there. */
  toFocus: RefObject<string | null>;
}

/**
 * Lives from the first reported movement to the drop or the cancelling, and is null otherwise.
 */
interface Drag {
  id: string;
  box: Box;
  guides: readonly SnapGuide[];
}

/** In pixels of the screen. */
const SNAP = 8;
/**
 * How far a press must travel to count as a drag; anything shorter stays a click and leaves the
 * box as it was.
 */
const SHORTEST_DRAG = 3;
/** In pixels of the slide. */
const ROW_TOLERANCE = 40;
/** Of the place where a thin line can be grabbed. */
const LEAST_HEIGHT = 6;

/** The slide as the screens will show it, and over each element a box by which it is chosen, moved, resized and typed into. */
export function Stage({ edited, onEdit, ground, onAction, toFocus }: StageProps) {
  const t = useT();
  const stage = useRef<HTMLDivElement>(null);
  const [drag, setDrag] = useState<Drag | null>(null);
  const slide = currentSlide(edited);
  // Puts the dragged box in the place of the stored one for drawing. The other elements remain the
  // same objects, and without a drag every element does.
  const elements = useMemo(
    () => slide.elements.map((element) => (element.id === drag?.id ? { ...element, box: drag.box } : element)),
    [slide, drag],
  );
  const layers = useMemo(() => slideLayers({ elements, background: slide.background }, ground), [elements, slide, ground]);
  const chosen = chosenElement(edited);
  const { typed } = edited;
  // Looked up on the current slide, so it is undefined if the element is no longer there, and then
  // no text field is drawn.
  const typedInto = typed && elements.find(({ id }) => id === typed.id);

  // The id is escaped because it goes into a selector, where a quote or a backslash would break
  // it. Without a matching box nothing happens.
  const focusBox = (id: string) => stage.current?.querySelector<HTMLElement>(`[data-element="${CSS.escape(id)}"]`)?.focus();
  // Without a list of dependencies this runs after every render, since setting a ref causes no
  // render and could not be listed as a change. Clearing the ref makes each request count once;
  // otherwise every later render would pull the focus back.
  useLayoutEffect(() => {
    if (toFocus.current === null) return;
    focusBox(toFocus.current);
    toFocus.current = null;
  });

  // Serves both the boxes and the handles: with a `handle` the drag resizes, without one it moves.
  // The event is stopped before the button is checked, because the stage's own handler would take
  // any press that reaches it as one beside the elements and drop the choice.
  function press(event: PointerEvent, { id, box }: SlideElement, handle?: Handle) {
    event.stopPropagation();
    const canvas = stage.current;
    if (event.button !== 0 || !canvas) return;
    onEdit((now) => choose(endTyping(now), id));
    // The press ends the typing, and that is all.
    if (typed) return;
    // The box and its neighbours are read once, at the press. Each movement is added to that
    // starting box and not to the last one, so rounding and snapping do not add up along the way.
    const others = slide.elements.filter((element) => element.id !== id).map((element) => element.box);
    // Keeps the latest box for `onDrop`, since the `drag` state seen from this closure is still
    // the one from the time of the press.
    let dropped = box;
    dragOnCanvas(event.nativeEvent, canvas, {
      size: CANVAS,
      // The way is in pixels of the slide, and the scale turns it into pixels of the screen. At a
      // scale of 0.25, 8 slide pixels are 2 on the screen and begin nothing, while 12 are 3 and
      // begin the drag.
      begins: ({ dx, dy, scale }) => Math.hypot(dx, dy) * scale >= SHORTEST_DRAG,
      onMove(way, { altKey }) {
        const moved = handle
          ? resizeBox(box, handle, way, { w: LIMITS.minW, h: LIMITS.minH })
          : { ...box, x: box.x + way.dx, y: box.y + way.dy };
        // Resizing does not snap, nor does moving with Alt held. The reach is divided by the scale
        // so that it feels the same at any size of the stage: at 0.25 it is 8 / 0.25 = 32 slide
        // pixels.
        const placed = handle || altKey ? { box: moved, guides: [] } : snap(moved, others, SNAP / way.scale);
        dropped = inWholePixels(placed.box);
        setDrag({ id, box: dropped, guides: placed.guides });
      },
      onDrop() {
        setDrag(null);
        // The one place where a drag reaches the draft, so a whole drag is undone in one step.
        // Cancelling sends no box, and the stored one shows again.
        onEdit((now) => withBox(now, id, dropped));
      },
      onCancel: () => setDrag(null),
    });
  }

  function pressKey(event: KeyboardEvent, element: SlideElement) {
    const action = canvasAction(event, 1, 10);
    // Only a text has a use for F2, which else makes the screens black.
    if (!action || (event.key === 'F2' && element.type !== 'text')) return;
    // Reached only by keys that mean something here; others, such as Tab, keep what they do in the
    // browser.
    event.preventDefault();
    event.stopPropagation();
    switch (action.kind) {
      case 'edit':
        return onEdit((now) => beginTyping(now, element.id));
      case 'deselect':
        // The focus leaves the box along with the choice, because a box that gets the focus is
        // chosen by it.
        onEdit((now) => choose(now, null));
        stage.current?.focus();
        return announce(t('slideEditor.noSelection'));
      case 'delete':
        // Moved before the element goes, since its button goes with it and the focus would be
        // lost.
        stage.current?.focus();
        return onAction(action);
      default:
        return onAction(action);
    }
  }

  const n = edited.current + 1;
  const count = elements.length;
  return (
    // biome-ignore lint/a11y/useSemanticElements: a group of boxes, which needs no fieldset
    <div
      ref={stage}
      className={styles.stage}
      role="group"
      tabIndex={-1}
      aria-label={count > 0 ? t('slideEditor.stage', { n, count }) : t('slideEditor.stageEmpty', { n })}
      aria-description={t('slideEditor.stageKeys')}
      onPointerDown={() => onEdit((now) => choose(endTyping(now), null))}
    >
      <SlideCanvas layers={layers} monitor />
      <div className={styles.boxes}>
        {readingOrder(elements, ROW_TOLERANCE).map((element) => (
          <button
            key={element.id}
            type="button"
            className={styles.box}
            style={{ ...placeOf(element.box), zIndex: elements.indexOf(element) + 1 }}
            aria-label={describeSlideElement(t, element)}
            aria-roledescription={t('slideEditor.elementRole')}
            aria-pressed={element.id === edited.chosenId}
            aria-keyshortcuts={spokenKeys('elementMove', 'elementResize', 'elementType', 'elementRemove', 'elementLetGo')}
            data-element={element.id}
            onFocus={() => element.id !== edited.chosenId && onEdit((now) => choose(now, element.id))}
            onPointerDown={(event) => press(event, element)}
            onDoubleClick={() => onEdit((now) => beginTyping(now, element.id))}
            onKeyDown={(event) => pressKey(event, element)}
          />
        ))}
      </div>
      {drag && <Guides guides={drag.guides} />}
      {chosen && !typed && <Handles box={drag?.box ?? chosen.box} onPress={(event, handle) => press(event, chosen, handle)} />}
      {typed && typedInto?.type === 'text' && (
        <StageText
          style={placeOf(typedInto.box)}
          align={typedInto.style.align}
          value={typed.text}
          onChange={(text) => onEdit((now) => (now.typed ? { ...now, typed: { ...now.typed, text } } : now))}
          onEnd={(byKey) => {
            // Set before the edit, so that the effect after the next render finds it and focuses
            // the element's box. After a blur the focus is left where it went.
            if (byKey) toFocus.current = typed.id;
            // May be called twice, as when a blur follows the key; the second call finds `typed`
            // null and returns the state as it is.
            onEdit(endTyping);
          }}
        />
      )}
    </div>
  );
}

const inWholePixels = ({ x, y, w, h }: Box): Box => ({ x: Math.round(x), y: Math.round(y), w: Math.round(w), h: Math.round(h) });

const placeOf = (box: Box) => cssBox({ ...box, h: Math.max(box.h, LEAST_HEIGHT) });
