/*
 * Turns an unknown value into a mouse, wheel or key input for the web page, or into null. Place
 * and modifiers are read first, for whatever type is given; the type then decides which further
 * fields are cleaned and kept. Mouse values out of range are repaired, whereas a key without a
 * usable name is refused.
 */
import { cleanChoice, cleanNumber, cleanWhole, partOf, type Raw } from '../library/cleaning.ts';

/** A web page is drawn at this size, wherever it is shown. */
export const PAGE_WIDTH = 1920;
export const PAGE_HEIGHT = 1080;

/**
 * Cleaned modifiers follow this order, whatever order they arrive in.
 */
export const MODIFIERS = ['shift', 'control', 'alt', 'meta'] as const;
export type Modifier = (typeof MODIFIERS)[number];
export const BUTTONS = ['left', 'middle', 'right'] as const;
export type MouseButton = (typeof BUTTONS)[number];

interface At {
  /** In pixels of the page. */
  x: number;
  y: number;
  modifiers: Modifier[];
}

/** What the operator does with the web page on Live. */
export type BrowserInput =
  | (At & { type: 'mouseDown' | 'mouseUp'; button: MouseButton; clickCount: number })
  | (At & { type: 'mouseMove' | 'mouseLeave' })
  /** Positive deltas go right and down. */
  | (At & { type: 'mouseWheel'; deltaX: number; deltaY: number })
  | { type: 'keyDown' | 'keyUp' | 'char'; keyCode: string; modifiers: Modifier[] };

const MOST_CLICKS = 3;
const MOST_WHEEL = 10_000;
const LONGEST_KEY = 12;

/** Null for what is no input. */
export function cleanBrowserInput(raw: unknown): BrowserInput | null {
  const given = partOf(raw);
  const { type, keyCode } = given;
  // Key inputs use just the modifiers of this; their place is dropped.
  const at = placeIn(given);
  switch (type) {
    case 'mouseDown':
    case 'mouseUp':
      return {
        type,
        ...at,
        button: cleanChoice(given.button, BUTTONS, 'left'),
        clickCount: cleanWhole(given.clickCount, 1, MOST_CLICKS, 1),
      };
    case 'mouseMove':
    case 'mouseLeave':
      return { type, ...at };
    case 'mouseWheel':
      return { type, ...at, deltaX: wheel(given.deltaX), deltaY: wheel(given.deltaY) };
    case 'keyDown':
    case 'keyUp':
    case 'char':
      // There is no sensible fallback for a key, as there is the left button for a mouse. Names of
      // 1 to 12 characters pass, without a check that such a key exists.
      if (typeof keyCode !== 'string' || keyCode === '' || keyCode.length > LONGEST_KEY) return null;
      return { type, keyCode, modifiers: at.modifiers };
    default:
      return null;
  }
}

function placeIn({ x, y, modifiers }: Raw): At {
  // Filtering the known list, not the given one, also removes duplicates and unknown names.
  const held: unknown[] = Array.isArray(modifiers) ? modifiers : [];
  return {
    x: cleanWhole(x, 0, PAGE_WIDTH - 1, 0),
    y: cleanWhole(y, 0, PAGE_HEIGHT - 1, 0),
    modifiers: MODIFIERS.filter((modifier) => held.includes(modifier)),
  };
}

/**
 * Either direction is capped alike: 1e9 becomes 10000, and the text '5' becomes 0.
 */
const wheel = (delta: unknown): number => cleanNumber(delta, -MOST_WHEEL, MOST_WHEEL, 0);
