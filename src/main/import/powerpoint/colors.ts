/*
 * Turns the colour elements of a drawing into one hex text for a whole area. `fillColor` picks the
 * element or elements that count, `resolveColor` finds the base colour, through the theme and the
 * name map of the context where it is only a name, and the element's children then change it one
 * after the other. In between, a colour is kept as parts from 0 to 1 and is rounded to bytes only
 * when it is written. Null means that no colour was found; no default is put in its place here.
 */
import { attr, children, numAttr, path, type XmlNode } from '../xml.ts';
import { systemColor, type ThemeInfo } from './theme.ts';

/** What the names in a colour mean on a slide. */
export interface ColorContext {
  theme: ThemeInfo;
  /** The theme's slot, by the name that slides use: `tx1` is `dk1` on a light slide. */
  clrMap: ReadonlyMap<string, string>;
  /** What `phClr` stands for while a background of the theme is worked out. */
  phClr?: string | null;
}

/** All parts from 0 to 1. */
interface Color {
  red: number;
  green: number;
  blue: number;
  alpha: number;
}

type Hsl = [hue: number, saturation: number, lightness: number];

/**
 * A map, so that a name such as `constructor` finds nothing; on a plain object it would find what
 * the prototype holds. Names must match in their case too.
 */
const PRESET_COLORS: ReadonlyMap<string, string> = new Map([
  ['black', '000000'],
  ['white', 'ffffff'],
  ['red', 'ff0000'],
  ['green', '008000'],
  ['lime', '00ff00'],
  ['blue', '0000ff'],
  ['yellow', 'ffff00'],
  ['cyan', '00ffff'],
  ['aqua', '00ffff'],
  ['magenta', 'ff00ff'],
  ['fuchsia', 'ff00ff'],
  ['gray', '808080'],
  ['grey', '808080'],
  ['silver', 'c0c0c0'],
  ['maroon', '800000'],
  ['navy', '000080'],
  ['olive', '808000'],
  ['orange', 'ffa500'],
  ['purple', '800080'],
  ['teal', '008080'],
  ['ltGray', 'd3d3d3'],
  ['dkGray', 'a9a9a9'],
]);

const COLOR_NODES: ReadonlySet<string> = new Set(['a:srgbClr', 'a:schemeClr', 'a:sysClr', 'a:prstClr', 'a:scrgbClr', 'a:hslClr']);

/** One colour for whatever fills an area, `#rrggbb` or `#rrggbbaa`: gradients give their mean, patterns their foreground, pictures none. */
export function fillColor(fill: XmlNode | null, ctx: ColorContext): string | null {
  switch (fill?.name) {
    case 'a:gradFill':
      return averageColor(children(path(fill, 'a:gsLst'), 'a:gs').map((stop) => colorIn(stop, ctx)));
    case 'a:pattFill':
      return colorIn(path(fill, 'a:fgClr'), ctx);
    default:
      return colorIn(fill, ctx);
  }
}

/** The first colour directly inside. */
export function colorIn(parent: XmlNode | null, ctx: ColorContext): string | null {
  const node = children(parent).find(({ name }) => COLOR_NODES.has(name));
  return node ? resolveColor(node, ctx) : null;
}

/**
 * The children of the colour element are its modifiers: red with an `a:alpha` of 50000 inside
 * becomes `#ff000080`. A base colour that is null is returned before any modifier is read.
 */
export function resolveColor(node: XmlNode, ctx: ColorContext): string | null {
  const color = plainColor(node, ctx);
  return color && toHex(applyModifiers(color, children(node)));
}

export function averageColor(colors: readonly (string | null)[]): string | null {
  // Null colours count neither in the sum nor in the divisor; taken as black they would darken the
  // mean.
  const known = colors.map((color) => fromHex(color)).filter((color) => color !== null);
  if (known.length === 0) return null;
  const mean = (part: keyof Color) => known.reduce((sum, color) => sum + color[part], 0) / known.length;
  return toHex({ red: mean('red'), green: mean('green'), blue: mean('blue'), alpha: mean('alpha') });
}

function plainColor(node: XmlNode, { theme, clrMap, phClr = null }: ColorContext): Color | null {
  const value = attr(node, 'val') ?? '';
  switch (node.name) {
    case 'a:srgbClr':
      return fromHex(value);
    case 'a:sysClr':
      return fromHex(systemColor(node));
    case 'a:prstClr':
      return fromHex(PRESET_COLORS.get(value) ?? null);
    case 'a:schemeClr':
      // The map comes first, so `tx1` is looked up as `dk1`; a name that the map lacks is looked
      // up in the theme as it is. `phClr` skips both and gives null unless the context sets it.
      return fromHex(value === 'phClr' ? phClr : (theme.colors.get(clrMap.get(value) ?? value) ?? null));
    case 'a:scrgbClr': {
      // These channels are linear light, so 50000 is 0.5, then about 0.735, written `bc` and not
      // `80`. A missing channel counts as 0.
      const [red = 0, green = 0, blue = 0] = ['r', 'g', 'b'].map((part) => linearToSrgb(share(node, part)));
      return { red, green, blue, alpha: 1 };
    }
    case 'a:hslClr':
      return hslToRgb([turn(node, 'hue'), share(node, 'sat'), share(node, 'lum')], 1);
    default:
      return null;
  }
}

/** In their order: a colour that is made darker and then paler is another than one made paler first. */
function applyModifiers(given: Color, modifiers: readonly XmlNode[]): Color {
  // Both helpers below read and replace this variable, so each modifier works on the result of the
  // one before it.
  let color = given;
  const eachChannel = (change: (channel: number) => number) => {
    color = { ...color, red: change(color.red), green: change(color.green), blue: change(color.blue) };
  };
  // `Hsl` has no place for alpha, so it is handed around the conversion unchanged.
  const inHsl = (change: (parts: Hsl) => Hsl) => {
    color = hslToRgb(change(rgbToHsl(color)), color.alpha);
  };
  for (const modifier of modifiers) {
    // A missing `val` counts as 0, so a bare `a:lumMod` gives black. Children that the switch does
    // not name leave the colour as it is.
    const value = share(modifier, 'val');
    switch (modifier.name) {
      case 'a:lumMod':
        // Without the clamp, a lightness over 1 would make the reach in `hslToRgb` negative and
        // swap strong and weak channels. For `4472C4`, a lightness of 0.518 with `lumMod` 20000
        // and `lumOff` 80000 becomes 0.104, then 0.904.
        inHsl(([hue, saturation, lightness]) => [hue, saturation, clamp(lightness * value)]);
        break;
      case 'a:lumOff':
        inHsl(([hue, saturation, lightness]) => [hue, saturation, clamp(lightness + value)]);
        break;
      case 'a:satMod':
        inHsl(([hue, saturation, lightness]) => [hue, clamp(saturation * value), lightness]);
        break;
      case 'a:satOff':
        inHsl(([hue, saturation, lightness]) => [hue, clamp(saturation + value), lightness]);
        break;
      case 'a:hueMod':
        inHsl(([hue, saturation, lightness]) => [hue * value, saturation, lightness]);
        break;
      case 'a:hueOff':
        // An angle, so it is read by `turn` and not as a share: -7200000 is -120 degrees, a third
        // of a turn back from red to blue. The sum needs no clamp, since `hslToRgb` wraps it.
        inHsl(([hue, saturation, lightness]) => [hue + turn(modifier, 'val'), saturation, lightness]);
        break;
      case 'a:tint':
        // Mixes with white: black at 60000 becomes 0 * 0.6 + 0.4 = 0.4, and a shade of 50000 after
        // it gives 0.2, written `33`.
        eachChannel((channel) => channel * value + 1 - value);
        break;
      case 'a:shade':
        eachChannel((channel) => channel * value);
        break;
      case 'a:alpha':
        // Replaces the alpha, while the two cases after this one start from the alpha that is
        // there.
        color = { ...color, alpha: clamp(value) };
        break;
      case 'a:alphaMod':
        color = { ...color, alpha: clamp(color.alpha * value) };
        break;
      case 'a:alphaOff':
        color = { ...color, alpha: clamp(color.alpha + value) };
        break;
    }
  }
  return color;
}

/** Shares are written in thousandths of a percent, angles in 60,000ths of a degree. */
const share = (node: XmlNode, name: string): number => (numAttr(node, name) ?? 0) / 100_000;
const turn = (node: XmlNode, name: string): number => (numAttr(node, name) ?? 0) / 60_000 / 360;

const clamp = (value: number): number => Math.min(1, Math.max(0, value));

/** With or without its `#` and its alpha. */
function fromHex(text: string | null): Color | null {
  // Only six or eight digits pass, so `12345` gives null instead of a colour made of its first two
  // pairs. Six digits leave alpha at its default of 1.
  if (!text || !/^#?(?:[\da-f]{2}){3,4}$/i.test(text)) return null;
  const [red = 0, green = 0, blue = 0, alpha = 1] = (text.match(/[\da-f]{2}/gi) ?? []).map((part) => Number.parseInt(part, 16) / 255);
  return { red, green, blue, alpha };
}

function toHex({ red, green, blue, alpha }: Color): string {
  // An opaque colour gets no alpha digits.
  const channels = alpha < 1 ? [red, green, blue, alpha] : [red, green, blue];
  // The padding keeps two digits for each channel: 0.02 * 255 rounds to 5 and is written `05`.
  const digits = channels.map((channel) =>
    Math.round(clamp(channel) * 255)
      .toString(16)
      .padStart(2, '0'),
  );
  return `#${digits.join('')}`;
}

function linearToSrgb(value: number): number {
  const light = clamp(value);
  return light <= 0.0031308 ? light * 12.92 : 1.055 * light ** (1 / 2.4) - 0.055;
}

function rgbToHsl({ red, green, blue }: Color): Hsl {
  const [most, least] = [Math.max(red, green, blue), Math.min(red, green, blue)];
  const lightness = (most + least) / 2;
  const range = most - least;
  // A grey has no hue, and the hue formulas below would divide by a range of 0.
  if (range === 0) return [0, 0, lightness];
  const saturation = range / (lightness > 0.5 ? 2 - most - least : most + least);
  // The 6 keeps hues between magenta and red from being negative: magenta gives -1 + 6 = 5 sixths
  // of a turn, or 300 degrees.
  if (most === red) return [((green - blue) / range + (green < blue ? 6 : 0)) / 6, saturation, lightness];
  if (most === green) return [((blue - red) / range + 2) / 6, saturation, lightness];
  return [((red - green) / range + 4) / 6, saturation, lightness];
}

/** The hue may be any number of turns. */
function hslToRgb([hue, saturation, lightness]: Hsl, alpha: number): Color {
  const reach = saturation * Math.min(lightness, 1 - lightness);
  const channel = (offset: number) => {
    // `%` keeps the sign of a negative number, hence the second step: a hue of -1/3 gives -4 for
    // red, and then 8.
    const place = (((offset + hue * 12) % 12) + 12) % 12;
    return lightness - reach * Math.max(-1, Math.min(place - 3, 9 - place, 1));
  };
  return { red: channel(0), green: channel(8), blue: channel(4), alpha };
}
