/*
 * Checks how `PictureCache` keeps, drops and retries pictures, without a network or real decoding.
 * `fetched` records each address that is asked for, and `broken` names the one that answers 404.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { NO_ANIMATION } from '../../shared/library/slideDocs.ts';
import type { DrawnElement } from '../../shared/show/drawnSlides.ts';
import { loadImages } from './loadImages.ts';
import { PictureCache } from './PictureCache.ts';

const fetched: string[] = [];
let broken = '';

/** A browser whose pictures are all 4000 × 3000 pixels large. */
beforeEach(() => {
  fetched.length = 0;
  vi.stubGlobal('location', { pathname: '/key/outputs/index.html' });
  vi.stubGlobal('fetch', async (url: string) => {
    fetched.push(url);
    return new Response(null, { status: url === broken ? 404 : 200 });
  });
  // Called without a size it stands for decoding, with one for the reducing that follows.
  vi.stubGlobal('createImageBitmap', async (_: unknown, { resizeWidth = 4000, resizeHeight = 3000 } = {}) => ({
    width: resizeWidth,
    height: resizeHeight,
    close() {},
  }));
});
afterAll(() => {
  vi.unstubAllGlobals();
});

const image = (mediaUrl: string): DrawnElement => ({
  id: mediaUrl,
  type: 'image',
  box: { x: 0, y: 0, w: 100, h: 100 },
  animation: NO_ANIMATION,
  mediaUrl,
  fit: 'cover',
});

test('a picture that is gone is reported, left out and tried again with the next slide', async () => {
  const cache = new PictureCache(1920);
  const problems: string[] = [];
  const load = () => loadImages([image('a.png'), image('b.png'), image('a.png')], cache, (problem) => problems.push(problem));
  broken = 'b.png';
  expect([...(await load()).keys()]).toEqual(['a.png']);
  expect(problems).toEqual(['Image b.png could not be loaded: HTTP 404']);

  broken = '';
  expect([...(await load()).keys()]).toEqual(['a.png', 'b.png']);
  // `a.png` stands twice in the slide and is loaded twice, yet fetched once. The failed `b.png`
  // lost its entry, so it is fetched again.
  expect(fetched).toEqual(['a.png', 'b.png', 'b.png']);
});

test('large pictures are kept no larger than the screen, and the one used least lately makes room', async () => {
  const cache = new PictureCache(1920);
  // The scale is 1920 / 4000 = 0.48, and 3000 × 0.48 = 1440.
  expect(await cache.load('first')).toMatchObject({ width: 1920, height: 1440 });
  await cache.load('second');
  // 300 MB hold 28 of them.
  for (let other = 0; other < 27; other++) {
    // Asking again moves `first` to the end of the order. Each picture takes 1920 × 1440 × 4 =
    // 11,059,200 bytes, so the 29th goes over the limit and pushes out `second`, by then the
    // oldest.
    await cache.load('first');
    await cache.load(`other ${other}`);
  }
  fetched.length = 0;
  await cache.load('first');
  await cache.load('second');
  expect(fetched).toEqual(['second']);
});
