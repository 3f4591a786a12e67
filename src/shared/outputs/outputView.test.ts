/*
 * Pins down how the shared live layers become the view of one output, which may have its own mask,
 * background input, theme, sound and picture place, and how start times are then added for a page
 * that opens late. The layers are built with `live`, which fills whatever a test does not name
 * from the empty layers, so whole views can be compared.
 */
import { expect, test } from 'vitest';
import { ALL_LAYERS_MASK } from '../library/outputs.ts';
import { emptyLayers, type LayerState } from '../show/layers.ts';
import { outputView, withStarts } from './outputView.ts';
import { normaliseTransform } from './pictureTransforms.ts';

const HALL = { id: 'hall', kind: 'audience', layerMask: ALL_LAYERS_MASK, background: null } as const;
const STAGE = { ...HALL, id: 'stage', kind: 'stage' } as const;
const CAMERA = { source: 'device', id: 'cam', name: 'Camera' } as const;

const colour = (color: string) => ({ kind: 'color', color }) as const;
const film = { kind: 'video', mediaUrl: 'orv-media://lib/1/film.mp4', name: 'film.mp4', fit: 'cover', loop: false } as const;
const camera = { kind: 'live', ...CAMERA, fit: 'cover' } as const;
const page = { kind: 'web', url: 'https://a.example/' } as const;
const ticker = { kind: 'message', text: 'Car 12', style: 'ticker', targets: 'audience' } as const;

const live = (layers: Partial<LayerState>): LayerState => ({ ...emptyLayers(), ...layers });
/**
 * This goes into `outputView`; `silence` below is what a layer with sound must then carry.
 */
const silent = { audible: false, themed: null };
const silence = { audible: false, gain: 0 };

test('an output shows only the layers that are chosen for it', () => {
  const layers = live({ background: colour('#111111'), slide: colour('#222222'), logo: colour('#333333') });
  // The mask 0b100 lets only the slide through; the background and the logo come out empty.
  expect(outputView(layers, { ...HALL, layerMask: 0b100 }, silent)).toEqual(live({ slide: colour('#222222') }));
});

test('an input of its own lies behind the words, but not on the stage', () => {
  const layers = live({ background: colour('#111111') });
  expect(outputView(layers, { ...HALL, background: CAMERA }, silent).background).toEqual(camera);
  expect(outputView(layers, { ...STAGE, background: CAMERA }, silent).background).toEqual(colour('#111111'));
});

test('a message reaches the screens that it is for', () => {
  expect(outputView(live({ messages: ticker }), HALL, silent).messages).toEqual(ticker);
  expect(outputView(live({ messages: ticker }), STAGE, silent).messages).toBeNull();
});

test('one output plays the sound, and never that of the background', () => {
  const layers = live({ background: film, media: film, slide: page, props: camera });
  const heard = { audible: true, gain: 0.4 };
  // The gain is passed as a function, and its result must land on the film, the page and the
  // camera alike.
  const view = outputView(layers, HALL, { audible: true, gain: () => 0.4, themed: null });
  expect(view).toMatchObject({ background: silence, media: heard, slide: heard, props: heard });
  expect(outputView(layers, HALL, silent)).toMatchObject({ background: silence, media: silence, slide: silence, props: silence });
  // A camera as background gets no sound fields at all, even on the output that plays the sound.
  expect(outputView(live({ background: camera }), HALL, { audible: true, themed: null }).background).toEqual(camera);
});

test('a picture lies where it was put on this output', () => {
  const [shared, own] = [normaliseTransform({ x: 1 }), normaliseTransform({ x: 2 })];
  // `normaliseTransform` may give nothing. Without this stop both sides of a comparison could lack
  // the place and still agree.
  if (!shared || !own) throw new Error('No place for the picture');
  const picture = { kind: 'image', mediaUrl: 'orv-media://lib/1/a.jpg', name: 'a.jpg', fit: 'contain' } as const;
  const layers = live({
    media: { ...picture, transform: shared, perOutput: { hall: own } },
    props: { ...picture, perOutput: { foyer: own } },
  });
  // The place stored under the output's id wins over the shared one, and `perOutput` itself does
  // not reach the view. The props have a place for another output only, so they come out with
  // none.
  expect(outputView(layers, HALL, silent)).toEqual(live({ media: { ...picture, transform: own }, props: picture }));
  // This output has no entry of its own and falls back to the shared place.
  expect(outputView(layers, STAGE, silent).media).toEqual({ ...picture, transform: shared });
});

test('an output with a theme of its own keeps what the operator has changed since', () => {
  const [plain, own, changed] = [colour('#111111'), colour('#222222'), colour('#333333')];
  // The live slide still equals `base`, so the output's own theme replaces it. The background
  // differs from `base`, so the operator's change stays. The media layer is empty and stays so,
  // although the theme has something for it.
  const themed = { base: { background: plain, slide: plain, media: null }, themed: { background: own, slide: own, media: own } };
  expect(outputView(live({ background: changed, slide: plain }), HALL, { audible: false, themed })).toEqual(
    live({ background: changed, slide: own }),
  );
});

test('a page that opens late goes on from where the video and the ticker are', () => {
  const transport = { paused: true, at: 12, since: 2000 };
  const view = live({ slide: colour('#111111'), media: film, props: film, messages: ticker });
  // The slide has a start time but is a plain colour, so it gains nothing; the props hold a film
  // but have no start time, so they stay as they are.
  expect(withStarts(view, { slide: 1000, media: 1000, messages: 1500 }, { media: transport })).toEqual({
    ...view,
    media: { ...film, startedAt: 1000, transport },
    messages: { ...ticker, startedAt: 1500 },
  });
});
