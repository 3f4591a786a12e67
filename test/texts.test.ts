import { expect, test } from 'vitest';
import type { MenuEntry } from '../src/desktop/desktop.ts';
import { walkStudio } from './walk/walkStudio.ts';

test('whatever the program says is a text of the catalogue', async () => {
  /** With the first place where it stands. */
  const found = new Map<string, string>();
  const read = (place: string, texts: string[]) => {
    for (const text of texts.filter(isUnmarked)) if (!found.has(text)) found.set(text, place);
  };
  const { desktop } = await walkStudio(async (page, place) => read(place, await page.evaluate(textsOnPage)), { pseudoLocale: true });
  read('application menu', labels(desktop.menu));
  expect(Object.fromEntries(found)).toEqual({});
});

/** It has letters outside of the marks of the pseudo-locale. */
function isUnmarked(text: string): boolean {
  let rest = text;
  // A text may hold others.
  while (/⟦[^⟦⟧]*⟧/.test(rest)) rest = rest.replace(/⟦[^⟦⟧]*⟧/g, '');
  // A tooltip may be a key alone. Pixels and milliseconds are written the same in every language.
  return /\p{L}/u.test(rest.replace(/^(Ctrl|Shift|Alt)\+\S+$|^[\d.,]*(px|ms)$/, ''));
}

/** Runs in the page: gives all that can be read or heard there, but for names and the church's own words. */
function textsOnPage(): string[] {
  const SPOKEN = ['aria-label', 'aria-description', 'aria-roledescription', 'aria-valuetext', 'title', 'placeholder', 'alt', 'label'];
  return [...document.body.querySelectorAll(':not(script, style, [data-i18n-skip], [data-i18n-skip] *)')].flatMap((element) => {
    const written = element.matches('textarea') ? [] : [...element.childNodes].filter((node) => node instanceof Text);
    return [...written.map(({ data }) => data), ...SPOKEN.map((name) => element.getAttribute(name) ?? '')];
  });
}

const labels = (menu: readonly MenuEntry[]): string[] =>
  menu.flatMap((entry) => (entry === 'line' ? [] : [entry.label, ...('entries' in entry ? labels(entry.entries) : [])]));
