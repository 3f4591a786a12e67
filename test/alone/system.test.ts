import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Frame, Page } from 'playwright-core';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Orv } from '../../src/bridge/orv.ts';
import { openBooth } from '../openBooth.ts';
import { openKeyServices } from '../openKeyServices.ts';
import { chooseInMenu, clickInShell, exitByMenu } from '../shellControls.ts';

declare const orv: Orv;

/** Whoever listens to the studio. */
const hears = (studio: Page, hasText: string) => studio.locator('[data-announcer="polite"]', { hasText }).waitFor({ state: 'attached' });

test('the menu is worked by mouse and by keys, and what was being typed is still in hand', async () => {
  const { studio, ended } = await openBooth({ displays: 1 });
  const field = studio.getByRole('textbox');
  await field.fill('Grace');
  await chooseInMenu(studio, 'Edit', 'Select All');
  await expect.poll(() => field.evaluate((input: HTMLInputElement) => input.selectionStart)).toBe(0);
  for (const key of ['F10', 'F2', 'ArrowRight', 'ArrowDown', 'ArrowDown', 'Enter']) await studio.keyboard.press(key);
  await hears(studio, 'Black on');
  await expect.poll(() => field.inputValue()).toBe('');
  for (const text of ['Grace', 'GraceGrace']) {
    await chooseInMenu(studio, 'Edit', 'Paste');
    await expect.poll(() => field.inputValue()).toBe(text);
  }

  await studio.evaluate(() => orv.settings.set('appearance.language', 'fr'));
  await exitByMenu(studio, 'Fichier', 'Quitter');
  await ended;
});

test('on a computer that speaks Spanish the first start does, with the day before the month', async () => {
  const { studio } = await openBooth({ displays: 1, languages: 'de_DE:es_MX' });
  await studio.getByRole('button', { name: 'Plan del culto' }).click();
  expect(await studio.getByLabel('Título del culto').inputValue()).toBe('Culto del domingo');
  const date = studio.getByLabel('Fecha del culto');
  await date.focus();
  await studio.keyboard.type('05062026');
  expect(await date.inputValue()).toBe('2026-06-05');
});

test('a light studio leaves the screens dark', async () => {
  const { studio } = await openBooth({ displays: 2 });
  const looksDark = (page: Page | Frame | undefined) => page?.evaluate(() => matchMedia('(prefers-color-scheme: dark)').matches);
  const screen = () => {
    const frames = studio
      .context()
      .pages()
      .flatMap((page) => page.frames());
    return frames.find((frame) => frame.url().includes('/outputs/'));
  };
  await vi.waitUntil(screen, 10_000);
  await studio.evaluate(() => orv.settings.set('appearance.theme', 'light'));
  await expect.poll(() => looksDark(studio)).toBe(false);
  expect(await looksDark(screen())).toBe(true);
});

test('a restart comes back with the library and the keys as they were, however often the program is started meanwhile', async () => {
  const { environment } = await openKeyServices({ known: 'a-key-that-is-known' });
  for (const [name, value] of Object.entries(environment)) vi.stubEnv(name, value);
  const booth = await openBooth({ displays: 2 });
  await booth.studio.evaluate(async () => {
    await orv.services.create('Easter');
    await orv.keys.set('anthropic', 'a-key-that-is-known');
  });
  // The answer may come too late for the page.
  booth.studio.evaluate(() => orv.app.restart()).catch(() => {});
  const starts = [booth.start(), booth.start()].map((start) => once(start, 'exit'));
  await booth.ended;

  const studio = await booth.joinStudio();
  const state = await studio.evaluate(() => orv.getState());
  expect(state).toMatchObject({ service: { title: 'Easter' }, keys: { anthropic: 'saved' } });
  await studio.evaluate(() => orv.keys.remove('anthropic'));
  await exitByMenu(studio);
  // Whichever of them took the place of the first, the others left it alone.
  expect((await Promise.all(starts)).map(([exitCode]) => exitCode)).toEqual([0, 0]);
  expect(booth.log().match(/ starting /g)).toHaveLength(2);
  // Without a graphics card an output says how it draws.
  expect(booth.log()).not.toMatch(/ERROR (?!.*WebGL2 is not available)/);
});

test('a folder is chosen, made on the way there', async () => {
  const home = mkdtempSync(join(tmpdir(), 'orvella-home-'));
  onTestFinished(() => rmSync(home, { recursive: true }));
  mkdirSync(join(home, 'Videos/Sundays'), { recursive: true });
  vi.stubEnv('HOME', home);
  const { studio } = await openBooth({ displays: 1 });
  await studio.getByRole('main').waitFor();

  const chosen = studio.evaluate(() => orv.broadcast.chooseRecordDir());
  await clickInShell(studio, 'option', 'Videos');
  await studio.keyboard.press('F2');
  await hears(studio, 'Black on');
  await studio.keyboard.press('Enter');
  await clickInShell(studio, 'option', 'Sundays');
  await clickInShell(studio, 'button', 'New folder');
  await studio.keyboard.type('Easter');
  await studio.keyboard.press('Enter');
  await clickInShell(studio, 'StaticText', join(home, 'Videos/Easter'));
  await clickInShell(studio, 'button', 'Use this folder');

  expect(await chosen).toBe(join(home, 'Videos/Easter'));
  expect((await studio.evaluate(() => orv.getState())).settings['broadcast.recordDir']).toBe(await chosen);
});
