/*
 * Holds the fixed choices of the theme editor: sample words for the preview, and the margins with
 * their sliders and ready-made places.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import { SAMPLE_CONTENT } from '../../../shared/library/templateSamples.ts';
import { DEFAULT_THEME_DEF, type ThemeDef } from '../../../shared/library/themes.ts';

/** The words that a theme is tried with. */
export const SAMPLES = {
  lyrics: SAMPLE_CONTENT.lyrics.body,
  scripture: `16 ${SAMPLE_CONTENT.scripture.body}`,
};

/**
 * The sliders appear in this order. Each side is the field of safeArea that its slider reads and
 * replaces.
 */
export const SIDES: readonly { side: keyof ThemeDef['safeArea']; label: PlainKey }[] = [
  { side: 'top', label: 'themeEditor.safeTop' },
  { side: 'right', label: 'themeEditor.safeRight' },
  { side: 'bottom', label: 'themeEditor.safeBottom' },
  { side: 'left', label: 'themeEditor.safeLeft' },
];

/** Where one press puts the words. */
export const PLACES: readonly { label: PlainKey; safeArea: ThemeDef['safeArea'] }[] = [
  { label: 'themeEditor.placeFull', safeArea: DEFAULT_THEME_DEF.safeArea },
  { label: 'themeEditor.placeLowerThird', safeArea: { top: 70, right: 4, bottom: 8, left: 6 } },
];
