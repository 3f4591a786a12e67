/*
 * Turns input events into the parameters of the DevTools commands `Input.dispatchMouseEvent` and
 * `Input.dispatchKeyEvent`. No state is kept here: the caller owns the set of held buttons, passes
 * it through `heldAfter` first and hands the result to `mouseCommand`, so that the mask counts a
 * button just pressed and no longer one just released. Keys go through `keyCommand` alone and need
 * no such set.
 */
import type { Protocol } from 'devtools-protocol';
import type { BrowserInput, Modifier, MouseButton } from '../../shared/video/browserInput.ts';

/**
 * Each has its own bit, so that several fit in one mask: control with shift is 2 | 8 = 10.
 */
const MODIFIER_BITS: Record<Modifier, number> = { alt: 1, control: 2, meta: 4, shift: 8 };
const BUTTON_BITS: Record<MouseButton, number> = { left: 1, right: 2, middle: 4 };
/** Far from everything that could notice the pointer. */
const OUTSIDE = -1;

/** The names by which the studio sends keys that have another one in a page, and the numbers by which old pages know keys. */
const KEYS: Record<string, { key?: string; code?: string; number: number }> = {
  Up: { key: 'ArrowUp', number: 38 },
  Down: { key: 'ArrowDown', number: 40 },
  Left: { key: 'ArrowLeft', number: 37 },
  Right: { key: 'ArrowRight', number: 39 },
  Space: { key: ' ', code: 'Space', number: 32 },
  Enter: { number: 13 },
  Backspace: { number: 8 },
  Delete: { number: 46 },
  Tab: { number: 9 },
  Escape: { number: 27 },
  Home: { number: 36 },
  End: { number: 35 },
  PageUp: { number: 33 },
  PageDown: { number: 34 },
  Insert: { number: 45 },
};
const F1 = 112;

type MouseInput = Exclude<BrowserInput, { keyCode: string }>;
type KeyInput = Extract<BrowserInput, { keyCode: string }>;

/** The buttons that are held from now on. */
export function heldAfter(held: ReadonlySet<MouseButton>, input: MouseInput): ReadonlySet<MouseButton> {
  if (input.type === 'mouseDown') return new Set([...held, input.button]);
  if (input.type === 'mouseUp') return new Set([...held].filter((button) => button !== input.button));
  return held;
}

/** As the browser takes it; `held` are the buttons after it. */
export function mouseCommand(input: MouseInput, held: ReadonlySet<MouseButton>): Protocol.Input.DispatchMouseEventRequest {
  const { x, y } = input;
  const common = { x, y, modifiers: bitsOf(input.modifiers, MODIFIER_BITS), buttons: bitsOf(held, BUTTON_BITS) };
  switch (input.type) {
    case 'mouseDown':
      return { ...common, type: 'mousePressed', button: input.button, clickCount: input.clickCount };
    case 'mouseUp':
      return { ...common, type: 'mouseReleased', button: input.button, clickCount: input.clickCount };
    case 'mouseMove':
      // A set keeps the order of insertion, so a drag names the button pressed first of those
      // still held.
      return { ...common, type: 'mouseMoved', button: [...held][0] ?? 'none' };
    case 'mouseLeave':
      // The place must come after the spread, or the last real one would win.
      return { ...common, type: 'mouseMoved', x: OUTSIDE, y: OUTSIDE };
    case 'mouseWheel':
      return { ...common, type: 'mouseWheel', deltaX: input.deltaX, deltaY: input.deltaY };
  }
}

export function keyCommand({ type, keyCode, modifiers }: KeyInput): Protocol.Input.DispatchKeyEventRequest {
  const held = bitsOf(modifiers, MODIFIER_BITS);
  if (type === 'char') return { type, modifiers: held, text: keyCode === 'Enter' ? '\r' : keyCode };
  // `rawKeyDown` types nothing by itself; the text comes with a `char` input.
  return { type: type === 'keyDown' ? 'rawKeyDown' : 'keyUp', modifiers: held, ...keyOf(keyCode) };
}

function keyOf(name: string): Pick<Protocol.Input.DispatchKeyEventRequest, 'key' | 'code' | 'windowsVirtualKeyCode'> {
  const known = KEYS[name];
  // `Up` gives `ArrowUp` for both names, while `Enter` has neither in the table and keeps its own.
  if (known) return { key: known.key ?? name, code: known.code ?? known.key ?? name, windowsVirtualKeyCode: known.number };
  const [, place] = /^F(\d+)$/.exec(name) ?? [];
  // `F5` gives 112 - 1 + 5 = 116.
  if (place) return { key: name, code: name, windowsVirtualKeyCode: F1 - 1 + Number(place) };
  const capital = name.toUpperCase();
  // `a` and `A` both give `KeyA` and 65; only `key` keeps the case.
  if (/^[A-Z]$/.test(capital)) return { key: name, code: `Key${capital}`, windowsVirtualKeyCode: capital.charCodeAt(0) };
  if (/^\d$/.test(name)) return { key: name, code: `Digit${name}`, windowsVirtualKeyCode: name.charCodeAt(0) };
  // Other characters, as `?`, go without a code and a number.
  return { key: name };
}

const bitsOf = <Name extends string>(names: Iterable<Name>, bits: Record<Name, number>): number =>
  [...names].reduce((sum, name) => sum | bits[name], 0);
