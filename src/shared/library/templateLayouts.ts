/*
 * Holds a default layout for each kind of template and cleans stored or edited layouts against
 * them. The kind is settled first, since it picks the default from which missing or wrong parts
 * are filled; panel, fields and motions are then cleaned one by one, each with its own part of
 * that default. A layout comes out complete, so the drawing code need not check for gaps. The
 * defaults themselves must lie within the limits used here, or saving an untouched template would
 * change it.
 */
import { cleanBoolean, cleanChoice, cleanColor, cleanLines, cleanNumber, cleanWhole, isRecord, partOf, roundTo } from './cleaning.ts';
import { cleanFieldStyle } from './cleanTextStyle.ts';
import {
  ACCENT,
  ENTRANCE,
  EXIT,
  field,
  MAX_FIELD_TEXT,
  PANEL,
  TEMPLATE_KINDS,
  type TemplateBox,
  type TemplateField,
  type TemplateKind,
  type TemplateLayout,
  type TemplateMotion,
  type TemplatePanel,
} from './templates.ts';
import type { TemplateDef, ThemeDef } from './themes.ts';

const box = (x: number, y: number, w: number, h: number): TemplateBox => ({ x, y, w, h });
/**
 * The copies of this are shallow: the three defaults share one panel and the same motions, so
 * changing one of these objects in place would change every kind.
 */
const common = { panel: PANEL, entrance: ENTRANCE, exit: EXIT, holdSec: null };
/**
 * For headings, which are hidden at first and stand above their band. In scripture that is 760 +
 * 28 - 84 = 704 for the top and 748 for the bottom, 12 pixels over the band.
 */
const caption = {
  fontSize: 26,
  color: ACCENT,
  weight: 700,
  bold: true,
  letterSpacing: 3,
  textCase: 'upper',
  noWrap: true,
  valign: 'bottom',
} as const;

/**
 * Field boxes count from inside the padding, so the room across is the band less twice its
 * padding: 1680 - 2 × 28 = 1624 for scripture, where version ends at 1124 + 500 = 1624. A change
 * of padding or band width needs new field boxes too.
 */
export const DEFAULT_LAYOUTS: Readonly<Record<TemplateKind, TemplateLayout>> = {
  scripture: {
    ...common,
    kind: 'scripture',
    box: box(120, 760, 1680, 250),
    padding: 28,
    fields: {
      heading: field(box(0, -84, 640, 44), caption, { show: false, text: 'Scripture' }),
      reference: field(box(0, 0, 1100, 50), { fontSize: 40, weight: 700, bold: true, color: ACCENT, noWrap: true }),
      version: field(box(1124, 0, 500, 50), {
        fontSize: 28,
        color: '#ffffffb3',
        align: 'right',
        valign: 'middle',
        letterSpacing: 1,
        noWrap: true,
      }),
      body: field(box(0, 62, 1624, 132), { fontSize: 44 }),
    },
  },
  lyrics: {
    ...common,
    kind: 'lyrics',
    box: box(120, 770, 1680, 250),
    padding: 26,
    fields: {
      title: field(box(0, 0, 1000, 44), { fontSize: 32, weight: 700, bold: true, color: ACCENT, noWrap: true }),
      author: field(box(1028, 0, 600, 44), { fontSize: 26, color: '#ffffffb3', align: 'right', valign: 'middle', noWrap: true }),
      body: field(box(0, 54, 1628, 124), { fontSize: 46, weight: 600, bold: true, align: 'center', valign: 'middle', lineHeight: 1.15 }),
      credit: field(
        box(1028, 172, 600, 26),
        { fontSize: 18, color: '#ffffff99', align: 'right', valign: 'bottom', noWrap: true },
        { show: false },
      ),
    },
  },
  quotation: {
    ...common,
    kind: 'quotation',
    box: box(160, 690, 1600, 310),
    padding: 32,
    fields: {
      heading: field(box(0, -88, 640, 44), caption, { show: false, text: 'Quote' }),
      body: field(box(0, 0, 1536, 178), { fontFamily: 'Fraunces Variable', fontSize: 50, italic: true, lineHeight: 1.25 }),
      attribution: field(box(0, 192, 1536, 50), {
        fontSize: 32,
        weight: 600,
        bold: true,
        color: ACCENT,
        align: 'right',
        valign: 'middle',
        noWrap: true,
      }),
    },
  },
};

/**
 * Narrows the type as well, so callers can use the layout without a further check.
 */
export const hasLayout = (theme: ThemeDef): theme is TemplateDef => theme.layout !== undefined;

/** Makes a template of a theme: a band over whatever is live. */
export const templateDef = (kind: TemplateKind, theme: ThemeDef): TemplateDef => ({
  ...theme,
  background: { kind: 'color', color: '#00000000' },
  transition: { type: 'fade', durationMs: 250 },
  layout: DEFAULT_LAYOUTS[kind],
});

/** Null when there is none. What it lacks is as in the default layout of its kind. */
export function cleanLayout(value: unknown): TemplateLayout | null {
  if (!isRecord(value)) return null;
  // A layout of an unknown kind is kept and read as scripture; only a value that is no record
  // gives null.
  const kind = cleanChoice(value.kind, TEMPLATE_KINDS, 'scripture');
  const fallback = DEFAULT_LAYOUTS[kind];
  const fields = partOf(value.fields);
  // Field names are taken from the default and not from the input, which drops foreign fields and
  // keeps the order. For the holding time, null or nothing means no limit; other values are held
  // between 1 and 3600 seconds and rounded to tenths, so 12.345 becomes 12.3.
  return {
    kind,
    box: cleanBox(value.box, { left: -960, top: -960, bottom: 1620 }, fallback.box),
    padding: cleanWhole(value.padding, 0, 200, fallback.padding),
    panel: cleanPanel(value.panel, fallback.panel),
    fields: Object.fromEntries(Object.entries(fallback.fields).map(([name, usual]) => [name, cleanField(fields[name], usual)])),
    entrance: cleanMotion(value.entrance, fallback.entrance),
    exit: cleanMotion(value.exit, fallback.exit),
    holdSec: value.holdSec === null || value.holdSec === undefined ? null : roundTo(cleanNumber(value.holdSec, 1, 3600, 10), 1),
  };
}

function cleanPanel(value: unknown, fallback: TemplatePanel): TemplatePanel {
  const given = partOf(value);
  const { border } = given;
  // Cutting to seven characters leaves "#aabbcc" of "#AABBCCDD". The colours of the gradient keep
  // their transparency. A border that is no record becomes null, whatever the default has, whereas
  // one without a colour or width is completed.
  return {
    show: cleanBoolean(given.show, fallback.show),
    // The panel has an opacity of its own.
    color: cleanColor(given.color, fallback.color).slice(0, 7),
    gradient: cleanGradient(given.gradient),
    opacity: cleanNumber(given.opacity, 0, 1, fallback.opacity),
    radius: cleanWhole(given.radius, 0, 500, fallback.radius),
    border: isRecord(border) ? { color: cleanColor(border.color, '#ffffff'), width: cleanNumber(border.width, 0, 40, 2) } : null,
  };
}

/** Null when there is none. */
export function cleanGradient(value: unknown): TemplatePanel['gradient'] {
  if (!isRecord(value)) return null;
  // One given colour is enough: the other is filled in, so a gradient has both ends.
  return {
    from: cleanColor(value.from, '#1e1b3a'),
    to: cleanColor(value.to, '#0d0c18'),
    angle: cleanNumber(value.angle, -360, 360, 0),
  };
}

function cleanField(value: unknown, fallback: TemplateField): TemplateField {
  const given = partOf(value);
  // An empty text is a valid choice and stays empty; the default words return only when the text
  // is missing or no string.
  return {
    show: cleanBoolean(given.show, fallback.show),
    text: typeof given.text === 'string' ? cleanLines(given.text, MAX_FIELD_TEXT) : fallback.text,
    box: cleanBox(given.box, { left: -1920, top: -1080, bottom: 1620 }, fallback.box),
    style: cleanFieldStyle(given.style, fallback.style),
  };
}

/**
 * The four numbers are judged apart, so a box with only x given keeps the usual y, w and h.
 * Negative places are allowed within the caller's limits, as headings need them to stand above
 * their band.
 */
function cleanBox(
  value: unknown,
  { left, top, bottom }: { left: number; top: number; bottom: number },
  fallback: TemplateBox,
): TemplateBox {
  const given = partOf(value);
  return {
    x: cleanWhole(given.x, left, 2880, fallback.x),
    y: cleanWhole(given.y, top, bottom, fallback.y),
    w: cleanWhole(given.w, 8, 3840, fallback.w),
    h: cleanWhole(given.h, 8, 2160, fallback.h),
  };
}

function cleanMotion(value: unknown, fallback: TemplateMotion): TemplateMotion {
  const given = partOf(value);
  // A duration of 0 is kept as it is, along with its type; drawing later treats the pair as no
  // motion.
  return {
    type: cleanChoice(given.type, ['none', 'fade', 'slide-up', 'slide-left', 'scale'], fallback.type),
    durationMs: cleanWhole(given.durationMs, 0, 5000, fallback.durationMs),
  };
}
