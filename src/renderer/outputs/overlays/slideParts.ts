import { NO_ANIMATION } from '../../../shared/library/slideDocs.ts';
import type { TemplateBox } from '../../../shared/library/templates.ts';
import { frameFor, type SlideFrame } from '../../../shared/outputs/slideFrame.ts';
import type { DrawnElement, SlideOverlay } from '../../../shared/show/drawnSlides.ts';
import { drawElements } from '../../drawing/drawElements.ts';
import type { Pictures } from '../../drawing/loadImages.ts';
import type { Part, Point, Source } from '../compositor/messages.ts';
import { bitmapOf, type Screen } from './bitmaps.ts';

/** A slide in as many parts as move by themselves. Its fonts and pictures must be there. */
export async function slideParts(elements: readonly DrawnElement[], pictures: Pictures, screen: Screen): Promise<Source> {
  const frame = frameFor(screen.width, screen.height);
  const parts = groupsOf(elements).map(
    async (group): Promise<Part> => ({
      bitmap: await bitmapOf(screen, (pen) => drawElements(pen, group, frame, pictures)),
      animation: isAnimated(group[0]) ? group[0].animation : NO_ANIMATION,
      pivot: middleOf(group[0].box, frame),
    }),
  );
  return { type: 'parts', parts: await Promise.all(parts) };
}

/** A band with its words, which comes and goes as one. */
export async function overlayParts(
  elements: readonly DrawnElement[],
  { box, entrance, exit }: SlideOverlay,
  pictures: Pictures,
  screen: Screen,
): Promise<Source> {
  const frame = frameFor(screen.width, screen.height);
  const pivot = middleOf(box, frame);
  const bitmap = await bitmapOf(screen, (pen) => drawElements(pen, elements, frame, pictures));
  return { type: 'parts', parts: [{ bitmap, animation: entrance, pivot }], exit: { animation: exit, pivot } };
}

/** Elements that stand still are drawn together, as long as none that moves lies between them. */
export function groupsOf<E extends Animated>(elements: readonly E[]): [E, ...E[]][] {
  const groups: [E, ...E[]][] = [];
  for (const element of elements) {
    const last = groups.at(-1);
    if (last && !isAnimated(last[0]) && !isAnimated(element)) last.push(element);
    else groups.push([element]);
  }
  return groups;
}

type Animated = Pick<DrawnElement, 'animation'>;

const isAnimated = ({ animation }: Animated): boolean => animation.type !== 'none' && animation.durationMs > 0;

/** On the canvas. */
const middleOf = ({ x, y, w, h }: TemplateBox, { scale, offsetX, offsetY }: SlideFrame): Point => [
  offsetX + (x + w / 2) * scale,
  offsetY + (y + h / 2) * scale,
];
