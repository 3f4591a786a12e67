import { SANS } from '../../shared/library/textStyles.ts';
import type { DrawnElement } from '../../shared/show/drawnSlides.ts';
import { caseText, fontFor } from './textStyle.ts';

/** The fonts that the program brings along: the folder of each, and the name that themes give it. */
const FAMILIES: Readonly<Record<string, string>> = {
  'inter-tight': SANS,
  fraunces: 'Fraunces Variable',
  'jetbrains-mono': 'JetBrains Mono',
};
const FILES = import.meta.glob<string>(
  '../../../node_modules/@fontsource-variable/{inter-tight,fraunces,jetbrains-mono}/files/*-wght-*.woff2',
  { eager: true, query: '?url', import: 'default' },
);
/** The characters that each file of a family holds. */
const RANGES = import.meta.glob<Record<string, string>>(
  '../../../node_modules/@fontsource-variable/{inter-tight,fraunces,jetbrains-mono}/unicode.json',
  { eager: true, import: 'default' },
);

/** Only loaded fonts can be measured: the same for every text, whatever its size. */
const LOADED_AT = 48;

/** A worker has fonts of its own. */
declare const fonts: FontFaceSet;
const fontsHere = (): FontFaceSet => (typeof document === 'undefined' ? fonts : document.fonts);

/** Once for a page or a worker, before it draws. A file is fetched when the first text needs it. */
export function addFonts(): void {
  for (const [path, url] of Object.entries(FILES)) {
    const [, folder = '', script = '', style = ''] = /([\w-]+)\/files\/\1-([\w-]+)-wght-(\w+)/.exec(path) ?? [];
    const family = FAMILIES[folder];
    const unicodeRange = RANGES[path.replace(/files\/.*/, 'unicode.json')]?.[script];
    if (!family || !unicodeRange) throw new Error(`Unknown font file ${path}`);
    fontsHere().add(new FontFace(family, `url(${url})`, { weight: '100 900', style, unicodeRange }));
  }
}

/**
 * Ends when a font is there for a text, or cannot be had: another then stands in. A font has several files, by script, so only the text says
 * which of them are needed. Words that are no element of a slide wait for this: `fontLoaded('600 48px "Inter Tight Variable"', 'Łukasz')`.
 */
export async function fontLoaded(font: string, text: string): Promise<void> {
  await Promise.allSettled([fontsHere().load(font, text)]);
}

/** Ends when all texts of a slide have their fonts, as far as these can be had. */
export async function fontsFor(elements: readonly DrawnElement[]): Promise<void> {
  const texts = new Map<string, string>();
  for (const element of elements) {
    if (element.type !== 'text') continue;
    const font = fontFor(element.style, LOADED_AT);
    texts.set(font, (texts.get(font) ?? '') + caseText(element.text, element.style));
  }
  await Promise.all([...texts].map(([font, text]) => fontLoaded(font, text)));
}
