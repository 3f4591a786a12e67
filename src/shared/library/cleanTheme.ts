import { failure } from '../../i18n/said.ts';
import { normaliseTransform } from '../outputs/pictureTransforms.ts';
import { cleanChoice, cleanColor, cleanNumber, cleanText, partOf } from './cleaning.ts';
import { cleanTextStyle } from './cleanTextStyle.ts';
import { cleanLayout } from './templateLayouts.ts';
import { type Background, DEFAULT_THEME_DEF, MAX_THEME_NAME, type Theme, type ThemeDef } from './themes.ts';

/** Percent of the slide that two opposite margins may take together. */
const WIDEST_MARGINS = 90;

/** As the operator saves it; without an id it is a new one. Whether it is the default is not decided by saving. */
export function cleanTheme(value: unknown): Pick<Theme, 'name' | 'def'> & { id?: string } {
  const given = partOf(value);
  const name = cleanText(given.name, MAX_THEME_NAME);
  if (!name) throw failure('errors.themeNeedsName');
  return { ...(typeof given.id === 'string' && { id: given.id }), name, def: cleanThemeDef(given.def) };
}

export function cleanThemeDef(value: unknown): ThemeDef {
  const given = partOf(value);
  const footer = partOf(given.footer);
  const graphic = cleanText(partOf(given.graphic).mediaId, 64);
  const layout = cleanLayout(given.layout);
  return {
    text: cleanTextStyle(given.text, DEFAULT_THEME_DEF.text),
    footer: {
      ...cleanTextStyle(footer, DEFAULT_THEME_DEF.footer),
      show: cleanChoice(footer.show, ['none', 'first', 'all'], DEFAULT_THEME_DEF.footer.show),
    },
    background: cleanBackground(given.background) ?? { ...DEFAULT_THEME_DEF.background },
    ...(graphic && { graphic: { mediaId: graphic } }),
    safeArea: cleanSafeArea(given.safeArea),
    transition: cleanTransition(given.transition),
    ...(layout && { layout }),
  };
}

export function cleanTransition(value: unknown): ThemeDef['transition'] {
  const given = partOf(value);
  const usual = DEFAULT_THEME_DEF.transition;
  return {
    type: cleanChoice(given.type, ['cut', 'fade', 'slide-left', 'scale'], usual.type),
    durationMs: cleanNumber(given.durationMs, 0, 3000, usual.durationMs),
  };
}

/** A stored definition, completed: what an older version did not know yet is as in the default one. */
export function normaliseThemeDef(value: unknown): ThemeDef {
  const stored = partOf(value);
  const { text, footer, safeArea, transition } = DEFAULT_THEME_DEF;
  return cleanThemeDef({
    ...stored,
    text: { ...text, ...partOf(stored.text) },
    footer: { ...footer, ...partOf(stored.footer) },
    safeArea: { ...safeArea, ...partOf(stored.safeArea) },
    transition: { ...transition, ...partOf(stored.transition) },
  });
}

/** Null when there is none, or when its file is not named. */
export function cleanBackground(value: unknown): Background | null {
  const { kind, color, mediaId, fit, transform, loop } = partOf(value);
  if (kind === 'color') return { kind, color: cleanColor(color, '#000000') };
  if (typeof mediaId !== 'string' || !mediaId) return null;
  if (kind === 'video') return { kind, mediaId, loop: loop !== false };
  if (kind !== 'image') return null;
  const placed = normaliseTransform(transform);
  return { kind, mediaId, fit: cleanChoice(fit, ['contain'], 'cover'), ...(placed && { transform: placed }) };
}

export function cleanSafeArea(value: unknown): ThemeDef['safeArea'] {
  const given = partOf(value);
  const usual = DEFAULT_THEME_DEF.safeArea;
  const side = (name: keyof typeof usual) => cleanNumber(given[name], 0, 85, usual[name]);
  const [top, bottom] = withRoom(side('top'), side('bottom'));
  const [left, right] = withRoom(side('left'), side('right'));
  return { top, right, bottom, left };
}

/** Of two margins that leave no room between them the larger gives way, or the first. */
function withRoom(first: number, second: number): [number, number] {
  if (first + second <= WIDEST_MARGINS) return [first, second];
  return first >= second ? [WIDEST_MARGINS - second, second] : [first, WIDEST_MARGINS - first];
}
