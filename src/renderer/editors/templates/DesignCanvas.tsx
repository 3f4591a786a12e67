/*
 * Previews a template filled with content and lays a box over each visible part for the mouse.
 * Pressing a box selects its part and starts a drag, which rewrites the template through edits;
 * the new template then comes back as a prop and moves both picture and boxes. A drag is bracketed
 * in the history: mark at its start, replace while it moves, unmark when it is given up.
 */
import { type PointerEvent, useMemo, useRef } from 'react';
import { fieldBox, templateSlide } from '../../../shared/library/templateSlide.ts';
import { TEMPLATE_FIELDS, type TemplateBox, type TemplateContent } from '../../../shared/library/templates.ts';
import type { TemplateDef } from '../../../shared/library/themes.ts';
import { CANVAS, cssBox, type Handle } from '../../../shared/outputs/placePicture.ts';
import type { LayerState } from '../../../shared/show/layers.ts';
import { withGraphic } from '../../../shared/show/textSlides.ts';
import { dragOnCanvas } from '../../kit/design/dragOnCanvas.ts';
import { Handles } from '../../kit/design/Handles.tsx';
import { resizeBox } from '../../kit/design/resizeBox.ts';
import { fieldName } from '../../kit/design/templateNames.ts';
import { useT } from '../../kit/useT.ts';
import { libraryUrl } from '../../live/themeLayers.ts';
import { SlideCanvas } from '../../live/thumbnails/SlideCanvas.tsx';
import styles from './DesignCanvas.module.css';
import { GUIDES } from './lowerThird.ts';
import { type Part, withBox } from './templateEdits.ts';
import type { HistoryEdits } from './useHistory.ts';

const CORNERS: readonly Handle[] = ['nw', 'ne', 'sw', 'se'];
/**
 * The smallest size that a drag at a corner can leave, in the units of CANVAS.
 */
const LEAST = { w: 8, h: 8 };

interface DesignCanvasProps {
  template: TemplateDef;
  /** What it is filled with. */
  content: TemplateContent;
  selected: Part;
  guides: boolean;
  onSelect: (part: Part) => void;
  edits: Pick<HistoryEdits<TemplateDef>, 'mark' | 'replace' | 'unmark'>;
}

/** The lower third as the screens draw it, with boxes over it that are moved and resized by the mouse. */
export function DesignCanvas({ template, content, selected, guides, onSelect, edits }: DesignCanvasProps) {
  const t = useT();
  const canvas = useRef<HTMLDivElement>(null);
  // Kept until template or content changes, so choosing a part or showing the guides does not
  // build the slide again.
  const layers = useMemo(() => drawnLayers(template, content), [template, content]);
  const { layout } = template;
  const parts = partsOf(template);
  // Undefined when the selected field is hidden or missing; no handles are drawn then.
  const chosen = parts.find(({ part }) => part === selected);

  // A handle means resizing from that corner, null means moving the whole part.
  function press(event: PointerEvent, part: Part, handle: Handle | null) {
    // What is around it would choose the lower third.
    event.stopPropagation();
    // The stored box, not the one from fieldBox that is drawn, since this is what withBox writes
    // back.
    const own = part === 'panel' ? layout.box : layout.fields[part]?.box;
    if (!canvas.current || !own || event.button !== 0) return;
    onSelect(part);
    dragOnCanvas(event.nativeEvent, canvas.current, {
      size: CANVAS,
      // Begins once the way rounds to a whole unit in either direction: 0.4 and 0.3 round to
      // nothing, 0.6 is enough. A plain click therefore selects without leaving a mark in the
      // history.
      begins: ({ dx, dy }) => Math.abs(Math.round(dx)) + Math.abs(Math.round(dy)) >= 1,
      onStart: () => edits.mark(),
      onMove(way) {
        // Whole units only, so that boxes do not pick up fractions from the scale of the canvas.
        const [dx, dy] = [Math.round(way.dx), Math.round(way.dy)];
        // own stays as it was at the press, and the way is counted from there. With x at 100 and a
        // way of 12.4, x becomes 112, however many moves came before, so rounding errors do not
        // add up.
        const box = handle ? resizeBox(own, handle, { dx, dy }, LEAST) : { ...own, x: own.x + dx, y: own.y + dy };
        // Works on the template as it is now and puts in only this part's box.
        edits.replace((now) => withBox(now, part, box));
      },
      onCancel: edits.unmark,
    });
  }

  return (
    <div ref={canvas} className={styles.canvas} onPointerDown={() => onSelect('panel')}>
      <SlideCanvas layers={layers} label={t('designer.preview')} transparent monitor />
      <div className={styles.boxes} aria-hidden="true">
        {parts.map(({ part, box }) => (
          <div
            key={part}
            className={styles.part}
            data-part={part}
            data-selected={part === selected}
            title={t(part === 'panel' ? 'designer.lowerThird' : fieldName(layout.kind, part))}
            style={cssBox(box)}
            onPointerDown={(event) => press(event, part, null)}
          />
        ))}
        {guides && GUIDES.map((inset) => <div key={inset} className={styles.guide} style={{ inset: `${inset}%` }} />)}
      </div>
      {chosen && <Handles box={chosen.box} names={CORNERS} onPress={(event, handle) => press(event, chosen.part, handle)} />}
    </div>
  );
}

/**
 * Fills the slide layer alone; the preview has no other layers.
 */
function drawnLayers(template: TemplateDef, content: TemplateContent): Partial<LayerState> {
  const { graphic } = template;
  // The graphic is stored as a media id, so it is turned into a URL before it goes onto the slide.
  // A template without one passes null.
  const slide = templateSlide(template, content, 'designer');
  return { slide: { kind: 'slide', slide: withGraphic(slide, graphic ? libraryUrl(graphic.mediaId) : null) } };
}

/** Those that are on the canvas, the lowest first. */
function partsOf({ layout }: TemplateDef): { part: Part; box: TemplateBox }[] {
  // An empty array makes flatMap drop a field that is missing or not shown.
  const fields = TEMPLATE_FIELDS[layout.kind].flatMap((part) => {
    const field = layout.fields[part];
    return field?.show ? { part, box: fieldBox(layout, field) } : [];
  });
  // The panel has no switch to hide it, so it is a part in every template and can always be
  // selected.
  return [{ part: 'panel', box: layout.box }, ...fields];
}
