import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openChurchStudio } from './openChurchStudio.ts';
import { buildPages, walkStudio } from './walk/walkStudio.ts';

test('every text of the program has gone through the catalogue', async () => {
  const { page, desktop } = await openChurchStudio(undefined, { pages: await buildPages(), pseudoLocale: true });
  const faults = new Map<string, string>();
  const seen: string[] = [];
  await walkStudio(page, desktop, async (place) => {
    seen.push(place);
    for (const text of await unmarked(page)) if (!faults.has(text)) faults.set(text, place);
  });
  console.log(seen.length, seen.join(', '));
  expect([...faults].map(([text, place]) => `${place}: ${text}`)).toEqual([]);
});

/** What can be read or heard in the page and has letters outside of the marks. */
const unmarked = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const found: string[] = [];
    const check = (text: string | null, element: Element, where: string) => {
      if (!text || element.closest('[data-i18n-skip], script, style')) return;
      let rest = text;
      for (let last = ''; last !== rest; ) {
        last = rest;
        rest = rest.replace(/⟦[^⟦⟧]*⟧/g, '');
      }
      if (/\p{L}/u.test(rest.replace(/(Ctrl|Shift|Alt)\+\S+/, '')))
        found.push(
          `${where} "${text}" in <${element.tagName.toLowerCase()} class="${element.className}"> of ${element.parentElement?.className}`,
        );
    };
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    while (texts.nextNode()) {
      const { parentElement, textContent } = texts.currentNode;
      if (parentElement && !parentElement.matches('textarea')) check(textContent, parentElement, 'text');
    }
    const NAMES = ['aria-label', 'aria-description', 'aria-roledescription', 'aria-valuetext', 'title', 'placeholder', 'alt', 'label'];
    for (const name of NAMES) {
      for (const element of document.body.querySelectorAll(`[${name}]`)) check(element.getAttribute(name), element, name);
    }
    return found;
  });
