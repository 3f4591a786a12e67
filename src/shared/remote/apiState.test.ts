/*
 * Checks how the state handed to remote devices is put together from the show, its layers and the
 * service. The table covers `position` alone, which picks the coming slide; the second test runs
 * `buildApiState` over one full set of sources and looks at the parts that are derived instead of
 * copied.
 */
import { expect, test } from 'vitest';
import { itemPlan } from '../library/serviceItems.ts';
import type { ResolvedItem, ShowPosition } from '../show/showState.ts';
import { type ApiStateSources, buildApiState, position } from './apiState.ts';

/**
 * Each text becomes one slide, so an item made without texts has no slides at all.
 */
const item = (title: string, ...texts: string[]): ResolvedItem => ({
  item: { type: 'announcement', title, text: texts.join('\n\n'), themeId: null, advanceEverySec: null },
  title,
  subtitle: '',
  missing: false,
  slides: texts.map((text) => ({ key: text, label: '', group: null, text, notes: '', color: null, layers: {} })),
  audio: null,
  countdownEndsAt: null,
  countdownPausedLeft: null,
});
/**
 * The item has two slides: index 0 has a successor within it, index 1 is its last. A null id
 * stands for something shown from outside the service.
 */
const at = (index: number, serviceItemId: string | null = 'i'): ShowPosition => ({
  item: item('Song', 'one', 'two'),
  index,
  serviceItemId,
});

test.each([
  ['within the item', at(0), item('Next', 'three'), 'two'],
  ['in the next item', at(1), item('Next', 'three'), 'three'],
  ['at the end of the service', at(1), null, undefined],
  ['before an empty item', at(1), item('Next'), undefined],
  ['after a suggestion that is not in the service', at(1, null), item('Next', 'three'), undefined],
])('what comes next %s', (_where, shown, following, text) => {
  expect(position(shown, following)?.next?.text).toBe(text);
});

// Preview and layers are filled while Live is empty, so the layer results do not depend on a live
// item.
test('a phone sees the songs with their keys, and what lies over the picture', () => {
  const sources: ApiStateSources = {
    seq: 1,
    show: { preview: at(1), live: null, serviceStartedAt: null, nextAdvanceAt: null, audio: null },
    following: item('Next', 'three'),
    layers: {
      background: null,
      media: null,
      slide: { kind: 'slide', slide: { elements: [], transition: { type: 'cut', durationMs: 0 } } },
      props: { kind: 'clock', format: '24h' },
      lowerThird: null,
      messages: { kind: 'message', text: 'Car 12', style: 'ticker', targets: 'stage' },
      logo: { kind: 'color', color: '#000000' },
    },
    service: {
      id: 's',
      title: 'Sunday',
      items: [
        { item: { id: 'a', type: 'song', refId: 'x' }, title: 'Song', subtitle: 'Ada', slideCount: 2, plan: itemPlan({ musicKey: 'E' }) },
        { item: { id: 'b', type: 'header' }, title: 'Sermon', subtitle: '', slideCount: 0, plan: itemPlan({}) },
      ],
    },
    captions: { on: false, languages: [] },
    songKey: (id) => (id === 'x' ? 'G' : null),
    now: 5,
  };
  const state = buildApiState(sources);
  // Preview stands on its last slide, and `following` is not offered to it although there is one.
  expect(state.preview?.next).toBeNull();
  // G comes from the lookup by `refId`, E from the plan of the item. The header gets none of the
  // song fields.
  expect(state.service?.items).toEqual([
    { id: 'a', type: 'song', title: 'Song', subtitle: 'Ada', slideCount: 2, songKey: 'G', musicKey: 'E', audioRef: null },
    { id: 'b', type: 'header', title: 'Sermon', subtitle: '', slideCount: 0 },
  ]);
  expect(state.layers).toMatchObject({ background: null, slide: 'slide', logo: 'color' });
  // The logo layer serves two flags: a colour in it means black, a slide would mean logo.
  expect(state.production).toEqual({
    logo: false,
    black: true,
    clock: true,
    message: { text: 'Car 12', style: 'ticker', targets: 'stage' },
  });
});
