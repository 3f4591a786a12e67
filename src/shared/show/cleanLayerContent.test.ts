import { expect, test } from 'vitest';
import { DEFAULT_LOWER_THIRD_STYLE } from '../library/lowerThirds.ts';
import { cleanLayerContent, cleanVideoControl, type LayerSources } from './cleanLayerContent.ts';

const sources: LayerSources = {
  isRegistered: (mediaUrl) => mediaUrl === 'orv-media://lib/sea',
  hasLiveInput: (source, id) => source === 'cast' && id === 'phone',
};
const sea = { mediaUrl: 'orv-media://lib/sea', name: 'sea.mp4' };

test.each([
  [
    { kind: 'color', color: '#00ff7F', text: 'x' },
    { kind: 'color', color: '#00ff7F' },
  ],
  [
    { kind: 'text', text: 'x'.repeat(5000) },
    { kind: 'text', text: 'x'.repeat(4000) },
  ],
  [
    { kind: 'text', text: 'Anna', style: {} },
    { kind: 'text', text: 'Anna', style: DEFAULT_LOWER_THIRD_STYLE },
  ],
  [
    { kind: 'image', ...sea, transform: null, perOutput: {} },
    { kind: 'image', ...sea, fit: 'cover' },
  ],
  [
    { kind: 'video', ...sea, fit: 'contain', play: { volume: 9 } },
    { kind: 'video', ...sea, fit: 'contain', loop: true },
  ],
  [
    { kind: 'live', source: 'cast', id: 'phone', name: 'Phone' },
    { kind: 'live', source: 'cast', id: 'phone', name: 'Phone', fit: 'contain' },
  ],
])('%j goes on a layer as %j', (given, content) => {
  expect(cleanLayerContent(given, sources)).toEqual(content);
});

test.each([
  [{ kind: 'color', color: '#00ff7f80' }, 'Colour must be #rrggbb'],
  [{ kind: 'text', text: ' \n ' }, 'Text is empty'],
  [{ kind: 'image', mediaUrl: 'file:///etc/passwd' }, 'Unknown media file'],
  [{ kind: 'live', source: 'device', id: 'phone' }, 'That live input is no longer available'],
  [{ kind: 'slide', slide: {} }, 'Unknown layer content'],
  [null, 'Unknown layer content'],
])('%j goes on no layer', (given, refusal) => {
  expect(() => cleanLayerContent(given, sources)).toThrow(refusal);
});

test('a video can be moved anywhere within a day', () => {
  expect(cleanVideoControl({ paused: 1, at: 86_400 })).toEqual({ paused: false, at: 86_400 });
  for (const at of [86_400.5, -1, Number.NaN, '3']) expect(() => cleanVideoControl({ at })).toThrow('Video position is not valid');
});
