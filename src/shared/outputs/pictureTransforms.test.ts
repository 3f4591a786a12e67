/*
 * Checks how loose input becomes a complete, bounded picture placement, and which placement an
 * output then uses. Each row of the main table names only what differs from `WHOLE`, so every
 * default is checked along with it.
 */
import { expect, test } from 'vitest';
import { normaliseOutputTransforms, normaliseTransform, transformFor } from './pictureTransforms.ts';

const WHOLE = { x: 0, y: 0, w: 1920, h: 1080, crop: { x: 0, y: 0, w: 1, h: 1 }, rotation: 0, opacity: 1, lockAspect: true };

// Rotation ends above -180 and up to 180: 540 % 360 is 180 and stays, while -540 % 360 is -180 and
// gains 360.
test.each([
  [{}, {}],
  [
    { x: 50_000, y: '12', w: 2, h: 9.876 },
    { x: 38_400, w: 8, h: 9.88 },
  ],
  [{ crop: { x: 0.995, y: 0.25, w: 0 } }, { crop: { x: 0.99, y: 0.25, w: 0.01, h: 0.75 } }],
  [{ rotation: 190 }, { rotation: -170 }],
  [{ rotation: 540 }, { rotation: 180 }],
  [{ rotation: -180 }, { rotation: 180 }],
  [{ rotation: -540 }, { rotation: 180 }],
  [{ rotation: 359.999 }, { rotation: 0 }],
  [{ opacity: 0.12345, lockAspect: 0 }, { opacity: 0.123 }],
  [
    { opacity: -1, lockAspect: false },
    { opacity: 0, lockAspect: false },
  ],
])('a picture placed with %j lies at %j', (given, differs) => {
  expect(normaliseTransform(given)).toEqual({ ...WHOLE, ...differs });
});

test.each([null, 4, 'left', []])('%j is no place for a picture', (given) => {
  expect(normaliseTransform(given)).toBeNull();
});

test('the first 32 outputs can have a place of their own', () => {
  const many = Object.fromEntries(Array.from({ length: 40 }, (_, n) => [`output ${n}`, {}]));
  expect(Object.keys(normaliseOutputTransforms(many))).toHaveLength(32);
  // An id of 65 characters is one over the limit; the empty id and the null placement are dropped
  // too.
  expect(normaliseOutputTransforms({ '': {}, a: null, [`${'x'.repeat(65)}`]: {}, b: {} })).toEqual({ b: WHOLE });
  expect(normaliseOutputTransforms('all')).toEqual({});
});

test('the place on this output goes before the shared one', () => {
  const [own, shared] = [
    { ...WHOLE, x: 1 },
    { ...WHOLE, x: 2 },
  ];
  const picture = { transform: shared, perOutput: { hall: own } };
  // `foyer` has no entry of its own, so it falls back to the shared place.
  expect([transformFor(picture, 'hall'), transformFor(picture, 'foyer'), transformFor(picture), transformFor({}, 'hall')]).toEqual([
    own,
    shared,
    shared,
    null,
  ]);
});
