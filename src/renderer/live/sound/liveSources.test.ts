/*
 * Checks which layers liveSources lists and under what names, with no separate live audio. Each
 * case lays its layers over an empty state and compares the names alone, in order.
 */
import { expect, test } from 'vitest';
import { mediaUrl } from '../../../shared/library/mediaUrl.ts';
import type { LayerState, VideoContent } from '../../../shared/show/layers.ts';
import { liveSources } from './liveSources.ts';

const NOTHING: LayerState = { background: null, media: null, slide: null, props: null, lowerThird: null, messages: null, logo: null };
/**
 * The two layers of the first case share this object and so one key.
 */
const film: VideoContent = { kind: 'video', mediaUrl: mediaUrl('film', 'file'), name: 'Kisumu.mp4', fit: 'cover', loop: true };

test.each<[string, Partial<LayerState>, string[]]>([
  ['a film on two layers once', { media: film, slide: film }, ['Kisumu.mp4']],
  ['no film in the background, which never sounds', { background: film }, []],
  ['a page by its address', { media: { kind: 'web', url: 'https://example.org/give' } }, ['example.org/give']],
])('the mixer lists %s', (_, layers, names) => {
  expect(liveSources({ ...NOTHING, ...layers }, null).map(({ name }) => name)).toEqual(names);
});
