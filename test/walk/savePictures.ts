import { mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { walkStudio } from './walkStudio.ts';

/** What the command line asks for. */
const { language, theme, size, folder } = JSON.parse(process.env.PICTURES ?? '');
const [width, height] = size.split('x').map(Number);

test('pictures', async () => {
  mkdirSync(folder, { recursive: true });
  // Those of the last time. The folder may hold other things.
  for (const file of readdirSync(folder).filter((name) => /^\d{3}-.+\.png$/.test(name))) rmSync(join(folder, file));
  const cut = new Map<string, string>();
  let taken = 0;

  async function save(page: Page, place: string): Promise<void> {
    // That of the sample church's program.
    await page.clock.setFixedTime(0);
    for (let part = 1; part === 1 || (await page.evaluate(scrollOn)); part++) {
      const name = [String(++taken).padStart(3, '0'), place, part > 1 && part].filter(Boolean).join(' ');
      await page.waitForFunction(areDrawn);
      await page.evaluate(standStill);
      await page.screenshot({ path: join(folder, `${name.replace(/[^\w.]+/g, '-')}.png`) });
      for (const text of await page.evaluate(findCutTexts)) if (!cut.has(text)) cut.set(text, name);
    }
  }
  await walkStudio(save, { size: { width, height } }, ({ settings }) => {
    settings.set('appearance.language', language);
    settings.set('appearance.theme', theme);
  });
  writeFileSync(join(folder, 'cut.txt'), [...cut].map(([text, place]) => `${place}: ${text}\n`).join(''));
}, 600_000);

/** Runs in the page: no slide in sight has the size that a canvas has before anything is drawn. */
function areDrawn(): boolean {
  return [...document.querySelectorAll<HTMLCanvasElement>('.slide canvas')].every(
    (canvas) => canvas.width !== 300 || !canvas.checkVisibility({ contentVisibilityAuto: true }),
  );
}

/** Runs in the page: whatever moves with the time stands still. What goes by how far something is scrolled keeps its place. */
function standStill(): void {
  for (const animation of document.getAnimations()) {
    if (animation.timeline !== document.timeline) continue;
    if (animation.effect?.getComputedTiming().endTime === Number.POSITIVE_INFINITY) animation.cancel();
    else animation.finish();
  }
}

/** Runs in the page: an open dialog shows its next part. False when there is none. */
function scrollOn(): boolean {
  const top = [...document.querySelectorAll('dialog')].at(-1);
  const moved = [top, ...(top?.querySelectorAll('*') ?? [])].filter((element) => {
    const before = element?.scrollTop;
    if (element && /auto|scroll/.test(getComputedStyle(element).overflowY)) element.scrollTop += element.clientHeight * 0.9;
    return element?.scrollTop !== before;
  });
  return moved.length > 0;
}

/** Runs in the page: the program's own texts that have not enough room. What can be scrolled has. */
function findCutTexts(): string[] {
  const own = [...document.body.querySelectorAll<HTMLElement>(':not(option, textarea, [data-i18n-skip], [data-i18n-skip] *)')];
  const pen = document.createElement('canvas').getContext('2d');
  const fields = own.filter((element) => element instanceof HTMLInputElement && element.checkVisibility());
  const placeholders = fields.flatMap((field) => {
    const { font, paddingLeft, paddingRight } = getComputedStyle(field);
    if (!pen || !(field instanceof HTMLInputElement) || field.value) return [];
    pen.font = font;
    const room = field.clientWidth - Number.parseFloat(paddingLeft) - Number.parseFloat(paddingRight);
    return pen.measureText(field.placeholder).width > room ? [field.placeholder] : [];
  });

  const isCut = (element: HTMLElement): boolean => {
    const range = document.createRange();
    range.selectNodeContents(element);
    const words = range.getBoundingClientRect();
    for (let around: HTMLElement | null = element; around && around !== document.body; around = around.parentElement) {
      // For screen readers alone.
      if (around.clientWidth === 1) return false;
      const { left, right } = around.getBoundingClientRect();
      const { overflowX, position } = getComputedStyle(around);
      if (words.left < left - 0.1 || words.right > right + 0.1) return !/auto|scroll/.test(overflowX);
      if (position === 'absolute' || position === 'fixed') return false;
    }
    return false;
  };
  const written = own.filter((element) => element.clientWidth > 0 && element.checkVisibility());
  const texts = written.flatMap((element) => {
    const text = [...element.childNodes].map((node) => (node instanceof Text ? node.data : '')).join('');
    return text.trim() && isCut(element) ? [text] : [];
  });
  return [...placeholders, ...texts];
}
