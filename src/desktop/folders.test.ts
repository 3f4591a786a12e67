/*
 * Tries the folder functions on real temporary folders, with small functions in place of the
 * dialog and the question. Each test has a tree of its own, removed when it finishes. The prepared
 * answers are used up in order, so the calls in the second test cannot change places.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { chooseSaveFile, type FolderDialog, makeFolder, readFolder } from './folders.ts';

const words = {
  above: '',
  newFolder: '',
  choose: '',
  cancel: 'Cancel',
  fileName: '',
  save: '',
  exists: 'Already there',
  replace: 'Replace',
};

function churchFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'orvella-folders-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  for (const name of ['Reports', 'Music', '.hidden']) mkdirSync(join(folder, name));
  writeFileSync(join(folder, 'Reports/Easter.pdf'), '');
  return folder;
}

test('the operator sees the folders of a folder; one that is gone shows the nearest above it, and none is made elsewhere', async () => {
  const folder = churchFolder();
  // Two steps up from `gone/long ago` lead to the first folder that exists.
  const { path, folders } = await readFolder(join(folder, 'gone/long ago'));
  expect([path, folders.map(({ name }) => name)]).toEqual([folder, ['Music', 'Reports']]);
  expect((await makeFolder(folder, 'Sunday')).path).toBe(join(folder, 'Sunday'));
  // The joined path lies in Reports and not in Music, so it is refused before anything is made.
  await expect(makeFolder(join(folder, 'Music'), '../Reports/Sunday')).rejects.toThrow('is no name for a folder');
  await expect(makeFolder(folder, 'Music')).rejects.toThrow('EEXIST');
});

test('a file replaces another only when the operator wants it', async () => {
  const reports = join(churchFolder(), 'Reports');
  const choice = { title: 'Save the report', start: reports, words, name: 'Easter', ending: 'pdf' };
  const shown: (string | null)[] = [];
  const typed = ['Easter', 'Easter.pdf', '../Christmas'];
  const browse = async ({ name }: FolderDialog) => {
    shown.push(name);
    return [reports, typed.shift() ?? ''];
  };
  // 0 cancels the replacing, so the dialog returns with `Easter.pdf` as its name; 1 then accepts.
  const answers = [0, 1];
  const ask = async () => answers.shift() ?? 0;

  expect(await chooseSaveFile(choice, browse, ask)).toBe(join(reports, 'Easter.pdf'));
  // Only the last part of `../Christmas` is kept, and no such file exists, so nothing is asked.
  expect(await chooseSaveFile(choice, browse, ask)).toBe(join(reports, 'Christmas.pdf'));
  expect(await chooseSaveFile(choice, async () => [], ask)).toBeNull();
  expect(shown).toEqual(['Easter', 'Easter.pdf', 'Easter']);
});
