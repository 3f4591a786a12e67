/*
 * Checks the geometry of placing a picture on the 1920 × 1080 slide: fitting, resizing, cropping,
 * aligning, snapping and turning the result into CSS. Nearly all cases start from a frame built by
 * `frame`, often `card`, and compare the returned transform with numbers worked out by hand. Drags
 * are given in slide pixels even when the frame is turned, so the rotated rows check the
 * conversion to the frame's own edges and back.
 */
import { expect, test } from 'vitest';
import type { PictureTransform } from './pictureTransforms.ts';
import {
  align,
  cropEdges,
  cropFrame,
  cssPlacement,
  fitTransform,
  moveBy,
  originalSize,
  resizeFrame,
  setSize,
  snapMove,
  startingTransform,
} from './placePicture.ts';

const FULL = { x: 0, y: 0, w: 1, h: 1 };
const frame = (x: number, y: number, w: number, h: number, more: Partial<PictureTransform> = {}): PictureTransform => ({
  ...{ x, y, w, h, crop: FULL, rotation: 0, opacity: 1, lockAspect: true },
  ...more,
});
const free = { lockAspect: false };
const card = frame(100, 100, 400, 200);

// At 1600 × 1200 the picture has 0.75 of the slide's aspect, so filling keeps 0.75 of its height
// and cuts 0.125 from top and bottom. A size of 0 × 0 makes the scale infinite and the products
// NaN, which end as 0.
test.each([
  ['fit', 1000, 1000, { x: 420, y: 0, w: 1080, h: 1080, crop: FULL }],
  ['fit', 1000, 100, { x: 0, y: 444, w: 1920, h: 192, crop: FULL }],
  ['fill', 1600, 1200, { x: 0, y: 0, w: 1920, h: 1080, crop: { x: 0, y: 0.125, w: 1, h: 0.75 } }],
  ['fill', 2520, 1080, { crop: { x: 0.11905, y: 0, w: 0.7619, h: 1 } }],
  ['fit', 0, 0, { x: 0, y: 0, w: 0, h: 0 }],
] as const)('a picture placed to %s, %i × %i pixels large', (mode, w, h, placed) => {
  expect(fitTransform({ w, h }, mode)).toMatchObject(placed);
});

test('a picture placed afresh keeps its turn and its opacity', () => {
  const base = frame(5, 5, 50, 50, { rotation: 30, opacity: 0.5, lockAspect: false, crop: { ...FULL, w: 0.5 } });
  expect(fitTransform({ w: 16, h: 9 }, 'fill', base)).toEqual({ ...base, x: 0, y: 0, w: 1920, h: 1080, crop: FULL });
  // Only the position is rounded: (1080 - 50.005) / 2 is 514.9975 and becomes 515, while the
  // height stays 50.005.
  expect(originalSize({ w: 101, h: 50.005 }, base)).toEqual({ ...base, x: 909.5, y: 515, w: 101, h: 50.005, crop: FULL });
  expect(startingTransform({ w: 1000, h: 1000 }, 'contain')).toEqual(frame(420, 0, 1080, 1080));
});

// In the first row the width grows by 1.25 and the height by 1.05, so 1.25 scales both. In the
// turned row the pointer's 100 down is 100 along the frame's width; its middle moves 50 down,
// which gives x 50 and y 150.
test.each<[string, PictureTransform, Parameters<typeof resizeFrame>[1], number, number, PictureTransform]>([
  ['the side that changed more leads', card, 'se', 100, 10, frame(100, 100, 500, 250)],
  ['the lower right corner stays', card, 'nw', 10, 100, frame(300, 200, 200, 100)],
  ['a locked side grows about the middle', card, 'e', 100, 50, frame(100, 75, 500, 250)],
  ['it stops at 8 with its shape', card, 'se', -900, -900, frame(100, 100, 16, 8)],
  ['it stops at 8 and is never mirrored', { ...card, ...free }, 'w', 900, 0, frame(492, 100, 8, 200, free)],
  // Turned by 90° its right edge is the lower one on the slide: the upper one stays.
  ['turned, the opposite edge stays', { ...card, ...free, rotation: 90 }, 'e', 0, 100, frame(50, 150, 500, 200, { ...free, rotation: 90 })],
])('resizing: %s', (_, from, handle, dx, dy, to) => {
  expect(resizeFrame(from, handle, dx, dy)).toEqual(to);
});

test('the other way to lock holds for one drag', () => {
  expect(resizeFrame(card, 'se', 100, 10, false)).toEqual(frame(100, 100, 500, 210));
});

// The limit here is 0.01 of the source, not 8 pixels, so a frame 400 wide may shrink to 4.
test.each<[string, PictureTransform, Parameters<typeof cropFrame>[1], number, number, PictureTransform]>([
  ['from the left', card, 'w', 100, 0, frame(200, 100, 300, 200, { crop: { x: 0.25, y: 0, w: 0.75, h: 1 } })],
  ['past the right edge', card, 'w', 900, 0, frame(496, 100, 4, 200, { crop: { x: 0.99, y: 0, w: 0.01, h: 1 } })],
  [
    'turned upside down, its upper edge is the lower one',
    { ...card, rotation: 180 },
    'n',
    0,
    -50,
    frame(100, 100, 400, 150, { rotation: 180, crop: { x: 0, y: 0.25, w: 1, h: 0.75 } }),
  ],
])('cropping %s leaves the picture in its place', (_, from, handle, dx, dy, to) => {
  expect(cropFrame(from, handle, dx, dy)).toEqual(to);
});

test('a crop taken back shows the whole picture where it was', () => {
  const cut = cropEdges(card, { left: 0.25, top: 0.5, right: 0.25, bottom: 0 });
  expect(cut).toEqual(frame(200, 200, 200, 100, { crop: { x: 0.25, y: 0.5, w: 0.5, h: 0.5 } }));
  // The frame of 200 × 100 shows half the picture each way, from which the full 400 × 200 is
  // recovered.
  expect(cropEdges(cut, { left: 0, top: 0, right: 0, bottom: 0 })).toEqual(card);
  expect(cropEdges(card, { left: 0, top: 0, right: 1, bottom: 2 }).crop).toEqual({ x: 0, y: 0, w: 0.01, h: 0.01 });
});

// The middle of `card` stays at 300, 200. When both sides are given the width decides: 800 / 400
// doubles the height to 400 and the typed 100 is ignored.
test.each([
  [{ w: 200 }, frame(200, 150, 200, 100)],
  [{ h: 100, w: 800 }, frame(-100, 0, 800, 400)],
  [{ h: 2 }, frame(292, 196, 16, 8)],
])('a size typed as %j', (size, to) => {
  expect(setSize(card, size)).toEqual(to);
});

// Turned by 90° the card is seen as 200 × 400 at 200, 0, so aligning left moves x by -200, to
// -100.
test.each([
  ['left', { x: -100, y: 100 }],
  ['right', { x: 1620, y: 100 }],
  ['vcenter', { x: 100, y: 440 }],
  ['bottom', { x: 100, y: 780 }],
] as const)('a picture on its side aligns %s by what is seen', (to, place) => {
  expect(align({ ...card, rotation: 90 }, to)).toMatchObject(place);
});

// In the first row the middle lies at 958, 2 from the slide's, while the left edge is 5 away. In
// the second, both edges and the middle are each 3 off.
test.each([
  ['the middle is nearer than the edge', frame(5, 300, 1906, 100), { x: 7 }, [{ axis: 'x', at: 960 }]],
  ['of equal ways the left edge wins', frame(3, 300, 1920, 100), { x: 0 }, [{ axis: 'x', at: 0 }]],
  [
    'both ways',
    frame(1500, 7, 427, 100),
    { x: 1493, y: 0 },
    [
      { axis: 'x', at: 1920 },
      { axis: 'y', at: 0 },
    ],
  ],
  ['too far away', frame(9, 300, 100, 100), { x: 9 }, []],
])('snapping: %s', (_, from, place, guides) => {
  const snapped = snapMove(from, 8);
  expect(snapped.t).toMatchObject(place);
  expect(snapped.guides).toEqual(guides);
});

test('a page shows the placement in percent', () => {
  const whole = { left: '0%', top: '0%', width: '100%', height: '100%' };
  expect(cssPlacement(frame(0, 0, 1920, 1080))).toEqual({ frame: { ...whole, transform: 'none', opacity: '1' }, picture: whole });
  const third = frame(-640, 0, 640, 1080, { rotation: -12.5, opacity: 0.4, crop: { x: 0.25, y: 0, w: 0.3, h: 1 } });
  // The picture's percentages are of its frame, not of the slide: -0.25 / 0.3 gives -83.3333% and
  // 1 / 0.3 gives 333.3333%.
  expect(cssPlacement(third)).toEqual({
    frame: { left: '-33.3333%', top: '0%', width: '33.3333%', height: '100%', transform: 'rotate(-12.5deg)', opacity: '0.4' },
    picture: { left: '-83.3333%', top: '0%', width: '333.3333%', height: '100%' },
  });
});

test('halves go up and there is no -0', () => {
  expect(moveBy(frame(0, 0, 8, 8), 0.125, -0.125)).toMatchObject({ x: 0.13, y: -0.12 });
  // `toBe` tells -0 from 0, so this fails if the rounded -0.004 keeps its sign.
  expect(moveBy(frame(0, 0, 8, 8), -0.004, 0).x).toBe(0);
});
