import { failure } from '../../i18n/said.ts';
import { cleanText, type Raw } from '../../shared/library/cleaning.ts';
import { isWhole } from '../../shared/library/isWhole.ts';
import { isKey, normaliseKey } from '../../shared/library/musicKeys.ts';
import { type ApiAction, COUNTDOWN } from '../../shared/remote/actions.ts';
import { cleanCountdownStep } from '../../shared/show/countdown.ts';
import { LAYER_IDS } from '../../shared/show/layers.ts';
import { cleanMessage } from '../../shared/show/messages.ts';
import type { Layers } from '../show/Layers.ts';
import type { ShowEngine } from '../show/ShowEngine.ts';

export interface ActionsNeeds {
  show: ShowEngine;
  layers: Layers;
  /** Null is the song's own key. */
  setMusicKey(itemId: string, key: string | null): unknown;
}

/** Does one action; `args` come from outside. */
export type ActionRunner = (action: ApiAction, args?: Raw) => Promise<void>;

/** What phones, control apps, MIDI and clickers can do, each by its short name. */
export function makeActions({ show, layers, setMusicKey }: ActionsNeeds): ActionRunner {
  const control =
    (action: keyof typeof COUNTDOWN) =>
    ({ seconds }: Raw) => {
      if (!show.hasCountdown()) throw failure('remoteApi.noCountdown');
      return show.countdown(COUNTDOWN[action], cleanCountdownStep(seconds));
    };

  const actions: Record<ApiAction, (args: Raw) => unknown> = {
    next: () => show.next(),
    previous: () => show.previous(),
    'go-live': () => show.goLive(),
    live: ({ itemId, index }) => show.liveAt(given(itemId, 'live needs an itemId'), slide(index)),
    preview: ({ itemId, index }) => show.preview({ serviceItemId: given(itemId, 'preview needs an itemId') }, slide(index)),
    clear: () => show.clear(),
    'clear-layer': ({ layer }) => {
      const id = LAYER_IDS.find((known) => known === layer);
      if (!id) throw new Error(`Unknown layer "${layer}"`);
      layers.clear(id);
    },
    logo: () => show.logo(),
    black: () => show.black(),
    message: ({ text, style, targets }) => show.message(cleanMessage(text, style, targets)),
    'clear-message': () => show.clearMessage(),
    clock: ({ on }) => show.clock(on !== false),
    'reset-timer': () => show.resetServiceTimer(),
    'stop-audio': () => show.stopAudio(),
    'set-key': ({ itemId, key }) => {
      const id = given(itemId, 'Say which song to change the key of');
      if (key === null || key === '') return setMusicKey(id, null);
      const name = normaliseKey(typeof key === 'string' ? key : '');
      if (!isKey(name)) throw failure('remoteApi.notAKey', { key: cleanText(key, 12) });
      return setMusicKey(id, name);
    },
    'countdown-pause': control('countdown-pause'),
    'countdown-resume': control('countdown-resume'),
    'countdown-toggle': control('countdown-toggle'),
    'countdown-restart': control('countdown-restart'),
    'countdown-add': control('countdown-add'),
    'countdown-subtract': control('countdown-subtract'),
  };

  return async (action, args = {}) => {
    await actions[action](args);
  };
}

function given(itemId: unknown, missing: string): string {
  if (typeof itemId !== 'string' || !itemId) throw new Error(missing);
  return itemId;
}

const slide = (index: unknown): number => (isWhole(index, 0) ? index : 0);
