/*
 * Turns whatever was stored or sent for a stage screen into a layout that can be drawn, and holds
 * the two layouts to start from. A saved layout passes its name check first, then its definition
 * goes through the same cleaning as any other, widget by widget. Bad values are replaced rather
 * than refused: a missing name is the one thing that throws here. Both starting layouts must come
 * through the cleaning unchanged, so they have to respect its ranges and its rounding to tenths.
 */
import type { Key } from '../../i18n/keys.ts';
import { failure } from '../../i18n/said.ts';
import { cleanChoice, cleanNumber, cleanOpaqueColor, cleanText, partOf, roundTo } from './cleaning.ts';

export const STAGE_WIDGET_KINDS = ['current', 'next', 'notes', 'clock', 'timer', 'countdown', 'message', 'title', 'chords'] as const;
export type StageWidgetKind = (typeof STAGE_WIDGET_KINDS)[number];

/**
 * The check against the record makes a kind without a label, or a label that is no known key, a
 * type error; a new kind therefore needs its entry here.
 */
export const STAGE_WIDGET_KEYS = {
  current: 'stage.widgetCurrent',
  next: 'stage.widgetNext',
  notes: 'stage.widgetNotes',
  clock: 'stage.widgetClock',
  timer: 'stage.widgetTimer',
  countdown: 'stage.widgetCountdown',
  message: 'stage.widgetMessage',
  title: 'stage.widgetTitle',
  chords: 'stage.widgetChords',
} as const satisfies Record<StageWidgetKind, Key>;

/** Places and sizes are in percent of the screen; the size of the words is in percent of its height. */
export interface StageWidget {
  id: string;
  kind: StageWidgetKind;
  x: number;
  y: number;
  w: number;
  h: number;
  fontSize: number;
  color: string;
  align: 'left' | 'center' | 'right';
}

export interface StageLayoutDef {
  background: string;
  widgets: StageWidget[];
}

export interface StageLayout {
  id: string;
  name: string;
  def: StageLayoutDef;
}

/**
 * Counted over the widgets as given, before those of an unknown kind are dropped, so fewer may
 * remain.
 */
export const MOST_WIDGETS = 40;
export const LONGEST_LAYOUT_NAME = 60;

/** Never fails: also for what an older version stored. */
export function cleanStageLayout(raw: unknown): StageLayoutDef {
  const { background, widgets } = partOf(raw);
  // Anything but a list counts as no widgets, which gives an empty layout and not the default one.
  const given: unknown[] = Array.isArray(widgets) ? widgets.slice(0, MOST_WIDGETS) : [];
  return {
    background: cleanOpaqueColor(background, '#000000'),
    widgets: given.flatMap((widget, index) => cleanWidget(widget, index) ?? []),
  };
}

/** As the operator saves it; without an id it is a new one. */
export function cleanSavedStageLayout(value: unknown): Pick<StageLayout, 'name' | 'def'> & { id?: string } {
  const given = partOf(value);
  const name = cleanText(given.name, LONGEST_LAYOUT_NAME);
  // Text of blanks only ends up here too: a name of one space is refused.
  if (!name) throw failure('errors.layoutNeedsName');
  // Spreading false adds nothing, so without a text as id the result has no such property at all,
  // rather than one that is undefined.
  return { ...(typeof given.id === 'string' && { id: given.id }), name, def: cleanStageLayout(given.def) };
}

/**
 * Null for a kind that is not known; the caller turns that into no entry, so one strange widget
 * does not cost the others.
 */
function cleanWidget(raw: unknown, index: number): StageWidget | null {
  const widget = partOf(raw);
  const kind = cleanChoice(widget.kind, STAGE_WIDGET_KINDS, null);
  if (!kind) return null;
  // The corner comes first because it limits the size. It stops at 95, which leaves room for the
  // least size of 5: x 97 with w 30 becomes x 95 with w 5.
  const x = tenths(widget.x, 0, 95, 0);
  const y = tenths(widget.y, 0, 95, 0);
  // A widget without an id is named after its place in the given list, so dropping a neighbour
  // does not shift the names. The usual width and height shrink near the edge: at x 95 a missing
  // width becomes 5 instead of 20.
  return {
    id: typeof widget.id === 'string' && widget.id ? widget.id.slice(0, 40) : `w${index}`,
    kind,
    x,
    y,
    w: tenths(widget.w, 5, 100 - x, Math.min(20, 100 - x)),
    h: tenths(widget.h, 5, 100 - y, Math.min(10, 100 - y)),
    fontSize: tenths(widget.fontSize, 1, 30, 4),
    color: cleanOpaqueColor(widget.color, '#ffffff'),
    align: cleanChoice(widget.align, ['center', 'right'], 'left'),
  };
}

/**
 * Limits first and rounds to one decimal after: 12.34 becomes 12.3, while 0.5 with a least value
 * of 1 becomes 1.
 */
const tenths = (value: unknown, min: number, max: number, fallback: number): number => roundTo(cleanNumber(value, min, max, fallback), 1);

/** What a stage output shows that has no layout of its own. */
export const DEFAULT_STAGE_LAYOUT: StageLayoutDef = {
  background: '#000000',
  widgets: [
    { id: 'current', kind: 'current', x: 2, y: 3, w: 64, h: 58, fontSize: 6.5, color: '#ffffff', align: 'left' },
    { id: 'next', kind: 'next', x: 2, y: 64, w: 64, h: 33, fontSize: 4, color: '#9ca3af', align: 'left' },
    { id: 'clock', kind: 'clock', x: 69, y: 3, w: 29, h: 14, fontSize: 9, color: '#ffffff', align: 'right' },
    { id: 'timer', kind: 'timer', x: 69, y: 19, w: 29, h: 10, fontSize: 5, color: '#a78bfa', align: 'right' },
    { id: 'countdown', kind: 'countdown', x: 69, y: 31, w: 29, h: 10, fontSize: 5, color: '#fbbf24', align: 'right' },
    { id: 'notes', kind: 'notes', x: 69, y: 43, w: 29, h: 32, fontSize: 3, color: '#e5e7eb', align: 'left' },
    { id: 'message', kind: 'message', x: 69, y: 77, w: 29, h: 20, fontSize: 3.5, color: '#f87171', align: 'left' },
  ],
};

/** The other start for a layout: the words with their chords. */
export const BAND_STAGE_LAYOUT: StageLayoutDef = {
  background: '#000000',
  widgets: [
    { id: 'title', kind: 'title', x: 2, y: 2, w: 66, h: 8, fontSize: 4, color: '#a78bfa', align: 'left' },
    { id: 'chords', kind: 'chords', x: 2, y: 11, w: 66, h: 86, fontSize: 4.5, color: '#ffffff', align: 'left' },
    { id: 'clock', kind: 'clock', x: 70, y: 2, w: 28, h: 12, fontSize: 8, color: '#ffffff', align: 'right' },
    { id: 'next', kind: 'next', x: 70, y: 16, w: 28, h: 50, fontSize: 3, color: '#9ca3af', align: 'left' },
    { id: 'message', kind: 'message', x: 70, y: 68, w: 28, h: 29, fontSize: 3.5, color: '#f87171', align: 'left' },
  ],
};
