/*
 * Checks where the library is looked for, and in which order, on made-up computers, so the results
 * do not depend on the system that runs the tests.
 */
import { expect, test } from 'vitest';
import { findNdiLibrary, ndiCandidates, type SystemProbe } from './findNdiLibrary.ts';

const on = (platform: NodeJS.Platform, environment: NodeJS.ProcessEnv = {}, ...files: string[]): SystemProbe => ({
  ...{ platform, arch: 'x64', environment },
  isFile: (path) => files.includes(path),
});

test('the folder that the vendor names comes first, our own setting last', () => {
  const [folder, installed, own] = ['/ndi/libndi.so.5', '/usr/local/lib/libndi.so.6', '/mine/libndi.so.6'];
  // The second variable names a folder here, so the library's file name is joined to it; further
  // down it names the file itself, and both lead to `own`.
  const environment = { NDI_RUNTIME_DIR_V5: '/ndi', ORVELLA_NDI_LIB: '/mine' };
  expect(findNdiLibrary(on('linux', environment, own, installed, folder))).toBe(folder);
  expect(findNdiLibrary(on('linux', environment, own, installed))).toBe(installed);
  expect(findNdiLibrary(on('linux', environment, own))).toBe(own);
  expect(findNdiLibrary(on('linux', { ORVELLA_NDI_LIB: own }, own))).toBe(own);
  expect(findNdiLibrary(on('linux', environment))).toBeNull();
});

test('each system has its places', () => {
  expect(ndiCandidates(on('win32'))[0]).toBe('C:\\Program Files\\NDI\\NDI 6 Runtime\\v6\\Processing.NDI.Lib.x64.dll');
  expect(ndiCandidates({ ...on('win32', { ProgramFiles: 'D:\\P' }), arch: 'ia32' }).at(-1)).toBe(
    'D:\\P\\NDI\\NDI 5 SDK\\Bin\\x86\\Processing.NDI.Lib.x86.dll',
  );
  expect(ndiCandidates(on('darwin'))).toEqual(['/Library/NDI SDK for Apple/lib/macOS/libndi.dylib', '/usr/local/lib/libndi.dylib']);
  // Version outranks folder: 6 is tried in both folders before 5 is tried in either.
  expect(ndiCandidates(on('linux')).slice(0, 3)).toEqual(['/usr/lib/libndi.so.6', '/usr/local/lib/libndi.so.6', '/usr/lib/libndi.so.5']);
});
