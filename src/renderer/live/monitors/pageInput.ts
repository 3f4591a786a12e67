import { BUTTONS, type Modifier, type MouseButton, PAGE_HEIGHT, PAGE_WIDTH } from '../../../shared/video/browserInput.ts';

const LINE_PIXELS = 40;
const NAMES: Record<string, string> = { ArrowUp: 'Up', ArrowDown: 'Down', ArrowLeft: 'Left', ArrowRight: 'Right', ' ': 'Space' };
const SENT = /^(?:Enter|Backspace|Delete|Tab|Escape|Home|End|PageUp|PageDown|Insert|F(?:[1-9]|1[0-2]))$/;
const SHAPE = /^[a-z-]{1,24}$/;

/** What a key is called on its way to a web page. Null: it stays in the studio. */
export function keyCodeFor(key: string): string | null {
  if (NAMES[key]) return NAMES[key];
  return SENT.test(key) || isCharacter(key) ? key : null;
}

export const typesCharacter = (key: string, modifiers: readonly Modifier[]): boolean =>
  !modifiers.includes('control') && !modifiers.includes('meta') && (key === 'Enter' || isCharacter(key));

const isCharacter = (key: string): boolean => [...key].length === 1;

type Held = Record<'shiftKey' | 'ctrlKey' | 'altKey' | 'metaKey', boolean>;

export function modifiersOf({ shiftKey, ctrlKey, altKey, metaKey }: Held): Modifier[] {
  const held: [Modifier, boolean][] = [
    ['shift', shiftKey],
    ['control', ctrlKey],
    ['alt', altKey],
    ['meta', metaKey],
  ];
  return held.flatMap(([modifier, isHeld]) => (isHeld ? modifier : []));
}

export const buttonOf = ({ button }: { button: number }): MouseButton => BUTTONS[button] ?? 'left';

/** Where the pointer is in the page, whose picture lies in the middle of the box. */
export function pointIn({ left, top, width, height }: Omit<DOMRect, 'toJSON'>, { clientX, clientY }: { clientX: number; clientY: number }) {
  const scale = Math.min(width / PAGE_WIDTH, height / PAGE_HEIGHT) || 1;
  return {
    x: (clientX - left - (width - PAGE_WIDTH * scale) / 2) / scale,
    y: (clientY - top - (height - PAGE_HEIGHT * scale) / 2) / scale,
  };
}

/** A wheel turns by pixels, lines or whole pages. */
export function wheelPixels({ deltaX, deltaY, deltaMode }: Pick<WheelEvent, 'deltaX' | 'deltaY' | 'deltaMode'>) {
  const unit = [1, LINE_PIXELS, PAGE_HEIGHT][deltaMode] ?? 1;
  return { deltaX: deltaX * unit, deltaY: deltaY * unit };
}

/** A page may want a picture of its own for the pointer, which stays with the page. */
export const cssCursor = (cursor: string): string => (SHAPE.test(cursor) && cursor !== 'custom' ? cursor : 'default');
