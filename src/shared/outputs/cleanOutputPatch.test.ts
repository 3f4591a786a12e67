/*
 * Runs patches through the cleaning against a stub library that knows one theme and one stage
 * layout. The first table shows what is kept, the second what throws. An unknown kind or a switch
 * that is not a boolean just drops out, whereas a given mask, reference or background that is
 * wrong fails the whole patch.
 */
import { expect, test } from 'vitest';
import { cleanOutputPatch } from './cleanOutputPatch.ts';

const library = { themeExists: (id: string) => id === 'dark', stageLayoutExists: (id: string) => id === 'band' };
const clean = (patch: unknown) => cleanOutputPatch(patch, library);

// A row without a second entry must come back unchanged, through the default `kept = patch`; null
// counts as a value there and is not dropped.
test.each<[patch: unknown, kept?: unknown]>([
  [{ name: '  Hall  ' }, { name: 'Hall' }],
  [{ id: 'x', position: 4, displayLabel: 'HDMI', constructor: 1, enabled: true }, { enabled: true }],
  [{ kind: 'lobby', mode: 'tiny', enabled: 1, captions: 'yes', displayId: 1.5 }, {}],
  [null, {}],
  [{ displayId: null, layerMask: 0, themeId: null, channel: null, background: null, stageLayoutId: null }],
  [{ kind: 'stage', mode: 'headless', captions: false, displayId: 7, themeId: 'dark', stageLayoutId: 'band', channel: 'ch-1A' }],
  [{ background: { source: 'ndi', id: 'cam', extra: 1 } }, { background: { source: 'ndi', id: 'cam', name: '' } }],
  [{ ndi: { name: ' Hall (2): left ' } }, { ndi: { enabled: false, name: 'Hall 2 left', alpha: true } }],
  [{ ndi: { enabled: true, name: ':::', alpha: false } }, { ndi: { enabled: true, name: null, alpha: false } }],
])('%j changes the output by as much as it may', (patch, kept = patch) => {
  expect(clean(patch)).toEqual(kept);
});

// The expected text need only occur within the message of the error.
test.each([
  [{ name: '  ' }, 'Name is empty'],
  [{ layerMask: 128 }, 'Layer choice is not valid'],
  [{ layerMask: 1.5 }, 'Layer choice is not valid'],
  [{ layerMask: '5' }, 'Layer choice is not valid'],
  [{ themeId: 'gone' }, 'That theme no longer exists'],
  [{ stageLayoutId: 'gone' }, 'That stage layout no longer exists'],
  [{ channel: '' }, 'Channel is not valid'],
  [{ channel: 'a b' }, 'Channel is not valid'],
  [{ background: { source: 'web', id: 'cam' } }, 'Background input is not valid'],
  [{ background: { source: 'cast', id: '' } }, 'Background input is not valid'],
  [{ ndi: true }, 'NDI settings are not valid'],
])('%j is refused', (patch, why) => {
  expect(() => clean(patch)).toThrow(why);
});
