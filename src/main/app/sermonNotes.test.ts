/*
 * Follows sermon notes from a file or pasted text to the items of a service, through the same
 * calls the studio makes. The tests cover slides made by rules and by Claude, a service switched
 * while the slides are being made, and the two ways in which nothing is added: no file chosen and
 * no service open.
 */
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';
import { openKeyServices } from '../../../test/openKeyServices.ts';
import { beforeStart, studioPage } from '../../../test/startProgram.ts';
import { start } from './start.ts';

const SERMON = fileURLToPath(new URL('../../../test/fixtures/sermon.docx', import.meta.url));

function openStudio(environment?: NodeJS.ProcessEnv) {
  const given = beforeStart(undefined, undefined, environment);
  const parts = start(given);
  const orv = studioPage(given.desktop);
  // Undefined when no service is open, which differs from the empty list of a service without
  // items.
  const titles = async () => (await orv.getState()).service?.items.map(({ title }) => title);
  return { parts, orv, titles, desktop: given.desktop };
}

test('a Word file becomes items at the end of the service, and one undo removes them', async () => {
  const { orv, titles, desktop } = openStudio();
  await orv.services.create('Easter');
  await orv.services.addItem({ themeId: null, advanceEverySec: null, type: 'header', title: 'Welcome' });
  desktop.answers.paths.push([SERMON]);

  // Blank text counts as nothing pasted, so the file queued above is read.
  expect(await orv.ai.notesToSlides(' \n')).toMatchObject({ title: 'Faith over fear', slides: 10, by: 'rules', warnings: [] });
  // Ten new items follow the header that was there. A passage gets an item of its own behind the
  // slide that names it.
  expect(await titles()).toEqual([
    'Welcome',
    'Faith over fear',
    'Joshua 1:9',
    'God is with us — Isaiah 41:10',
    'Isaiah 41:10',
    'Fear shrinks when we remember what God has done',
    'Romans 8:28',
    'Faith takes the next step — Hebrews 11:8, 1 Peter 1:3',
    'Hebrews 11:8',
    '1 Peter 1:3',
    'Application',
  ]);
  const { history, service } = await orv.getState();
  expect(history.undoLabel).toBe('slides from notes: Faith over fear');
  // The heading becomes the first line of the text, with the lines of the body below it.
  expect(service?.items[3]?.item).toMatchObject({ text: 'God is with us — Isaiah 41:10\nHe goes before us\nHe holds our right hand' });
  await orv.history.undo();
  expect(await titles()).toEqual(['Welcome']);
});

test('slides that take their time go to the service that was open when they were asked for', async () => {
  const { environment, claude } = await openKeyServices({ known: 'the-key' });
  const { orv, titles } = openStudio({ ...environment, ANTHROPIC_API_KEY: 'the-key' });
  let answer = () => {};
  const thinks = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // The reply waits until answer is called, which leaves time to open another service.
  claude.says = () => thinks.then(() => ({ title: 'Hope', slides: [{ kind: 'text', body: 'He lives' }] }));

  await orv.settings.set('ai.cloud', true);
  const sunday = await orv.services.create('Sunday');
  // Not awaited yet: Easter is created and opened while the slides for Sunday are still being
  // made.
  const made = orv.ai.notesToSlides('Hope');
  await orv.services.create('Easter');
  answer();
  expect(await made).toMatchObject({ by: 'claude', slides: 2 });
  expect(await titles()).toEqual([]);
  await orv.services.open(sunday);
  // Claude gave one slide, and the title of the deck makes another, hence two items.
  expect(await titles()).toEqual(['Hope', 'He lives']);

  // It reads what is pasted only while the operator wants that.
  await orv.settings.set('ai.cloud', false);
  expect(await orv.ai.notesToSlides('Hope')).toMatchObject({ by: 'rules' });
  // Still the one request from before, so the second text was not sent.
  expect(claude.asked).toHaveLength(1);
});

test('without a service or a file nothing happens', async () => {
  const { parts, orv } = openStudio();
  // No path is queued for the dialog, which counts as cancelling it.
  expect(await orv.ai.notesToSlides('')).toBeNull();
  for (const { id } of parts.services.list()) parts.services.remove(id);
  await expect(orv.ai.notesToSlides('Hope')).rejects.toThrow('Create a service first');
});
