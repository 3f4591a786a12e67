/*
 * Translates short action names with loose arguments into calls of the studio and puts them to the
 * gate under the caller's name. An entry of `calls` does nothing to the show itself: it checks
 * what it must and returns the call's name and arguments. What it does not check, such as the text
 * of a message, goes on as it came.
 */
import { failure } from '../../i18n/said.ts';
import { cleanText, type Raw } from '../../shared/library/cleaning.ts';
import { isWhole } from '../../shared/library/isWhole.ts';
import { isKey, normaliseKey } from '../../shared/library/musicKeys.ts';
import { type ApiAction, COUNTDOWN } from '../../shared/remote/actions.ts';
import { LAYER_IDS } from '../../shared/show/layers.ts';
import type { Caller, CallGate } from '../cloud/CallGate.ts';
import type { ActionCall } from '../cloud/callChecks.ts';
import type { ShowEngine } from '../show/ShowEngine.ts';

export interface ActionsNeeds {
  gate: CallGate;
  show: Pick<ShowEngine, 'hasCountdown'>;
}

/** Does one action; `args` come from outside. */
export type ActionRunner = (caller: Caller, action: ApiAction, args?: Raw) => Promise<void>;

/** Its arguments are cleaned by the answer, as those of the studio are. */
type Asked = [call: ActionCall, ...args: unknown[]];

/** What phones, control apps, MIDI and clickers can do, each by its short name: the studio's own calls. */
export function makeActions({ gate, show }: ActionsNeeds): ActionRunner {
  // Builds the entry for one countdown action. `seconds` is passed on even when it is missing, as
  // with pause.
  const control =
    (action: keyof typeof COUNTDOWN) =>
    ({ seconds }: Raw): Asked => {
      if (!show.hasCountdown()) throw failure('remoteApi.noCountdown');
      return ['show.countdown', COUNTDOWN[action], seconds];
    };

  // The type demands an entry for each action, so a new one without a call does not compile.
  const calls: Record<ApiAction, (args: Raw) => Asked> = {
    next: () => ['show.next'],
    previous: () => ['show.previous'],
    'go-live': () => ['show.goLive'],
    live: ({ itemId, index }) => ['show.liveAt', given(itemId, 'live needs an itemId'), slide(index)],
    preview: ({ itemId, index }) => ['show.preview', { serviceItemId: given(itemId, 'preview needs an itemId') }, slide(index)],
    clear: () => ['show.clear'],
    'clear-layer': ({ layer }) => {
      // Quotes the unknown name back to the caller; a missing layer reads as `undefined`.
      if (!LAYER_IDS.some((known) => known === layer)) throw new Error(`Unknown layer "${layer}"`);
      return ['layers.clear', layer];
    },
    logo: () => ['show.logo'],
    black: () => ['show.black'],
    message: ({ text, style, targets }) => ['show.message', text, style, targets],
    'clear-message': () => ['show.clearMessage'],
    // Only a real `false` turns the clock off. Without arguments, or with the text `false`, it
    // goes on.
    clock: ({ on }) => ['show.clock', on !== false],
    'reset-timer': () => ['show.resetServiceTimer'],
    'stop-audio': () => ['show.stopAudio'],
    'set-key': ({ itemId, key }) => {
      const id = given(itemId, 'Say which song to change the key of');
      // Null or an empty text takes the key away. A key that is left out does not: it goes on to
      // the test below.
      if (key === null || key === '') return ['services.setMusicKey', id, null];
      const name = normaliseKey(typeof key === 'string' ? key : '');
      if (!isKey(name)) throw failure('remoteApi.notAKey', { key: cleanText(key, 12) });
      return ['services.setMusicKey', id, name];
    },
    'countdown-pause': control('countdown-pause'),
    'countdown-resume': control('countdown-resume'),
    'countdown-toggle': control('countdown-toggle'),
    'countdown-restart': control('countdown-restart'),
    'countdown-add': control('countdown-add'),
    'countdown-subtract': control('countdown-subtract'),
  };

  return async (caller, action, args = {}) => {
    // The entry runs before the gate is asked, so bad arguments are refused first. Since the
    // function is async, what an entry throws reaches the caller as a rejection.
    await gate.ask(caller, ...calls[action](args));
  };
}

/**
 * An empty id or one that is no text counts as missing; whether the item exists is not tested
 * here.
 */
function given(itemId: unknown, missing: string): string {
  if (typeof itemId !== 'string' || !itemId) throw new Error(missing);
  return itemId;
}

/**
 * A missing, negative or broken index means the first slide and is no error.
 */
const slide = (index: unknown): number => (isWhole(index, 0) ? index : 0);
