/*
 * Holds one function for each shortcut, to be called with the code of the pressed key. The
 * functions open dialogs, flip parts of the store or send calls to `orv` through `act`. Nothing is
 * decided here about whether a key counts; that is up to the caller. The store is read during the
 * call, so an action works from the state of that moment and not from the time the table was
 * built.
 */
import { act, notify, open, setBell, setPalette, useStudio } from '../../kit/studio.ts';
import { getT } from '../../kit/useT.ts';
import { toggleLiveVideo } from '../../live/liveVideo.ts';
import { showPreviewOnChannel } from '../../live/showPreviewOn.ts';
import { toggleLowerThird } from '../../live/toggleLowerThird.ts';
import { toggleMonitorVideo } from '../../live/toggleMonitorVideo.ts';
import { toggleScripturePanel } from '../../panes/scripture/scripturePanel.ts';
import { toggleOutputAt } from '../titleBar/toggleOutput.ts';
import { cyclePanes } from './cyclePanes.ts';
import type { Shortcut } from './shortcutOf.ts';

/**
 * Read anew on each call; a value kept from loading time would make the toggles below repeat
 * themselves.
 */
const studio = () => useStudio.getState();
const state = () => studio().state;

/** What each shortcut does. `code` is the place of its key. */
export const ACTIONS: Readonly<Record<Shortcut, (code: string) => unknown>> = {
  // Opens or closes by turning round the current value, so the same key does both.
  palette: () => setPalette(!studio().palette),
  undo: () => act(() => orv.history.undo()),
  redo: () => act(() => orv.history.redo()),

  outputs: () => open({ kind: 'settings', tab: 'outputs' }),
  stageLayouts: () => open({ kind: 'stageLayouts', layoutId: null }),
  remote: () => open({ kind: 'settings', tab: 'remote' }),
  midi: () => open({ kind: 'settings', tab: 'midi' }),
  ai: () => open({ kind: 'settings', tab: 'ai' }),
  store: () => open({ kind: 'store' }),
  backups: () => open({ kind: 'backups' }),
  broadcast: () => open({ kind: 'broadcast' }),
  // Names the session of the current broadcast; null stands for no state or no session.
  services: () => open({ kind: 'services', sessionId: state()?.broadcast.session?.id ?? null }),
  team: () => open({ kind: 'team' }),
  notes: () => open({ kind: 'notes' }),
  shortcuts: () => open({ kind: 'shortcuts' }),
  notifications: () => setBell(!studio().bell),
  scripturePanel: toggleScripturePanel,

  goLive: () => act(() => orv.show.goLive()),
  next: () => act(() => orv.show.next()),
  previous: () => act(() => orv.show.previous()),
  logo: () => act(() => orv.show.logo()),
  black: () => act(() => orv.show.black()),
  clear: () => act(() => orv.show.clear()),
  lowerThird: toggleLowerThird,
  liveVideo: toggleLiveVideo,
  countdown: () => act(() => orv.show.countdown('toggle')),
  countdownLess: () => act(() => orv.show.countdown('subtract')),
  countdownMore: () => act(() => orv.show.countdown('add')),
  // With no state yet, the missing value counts as off, so this asks for true.
  rehearsal: () => act(() => orv.show.rehearsal(!state()?.rehearsal)),
  monitorVideo: toggleMonitorVideo,
  listening: () => act(() => orv.settings.set('ai.listen', !state()?.settings['ai.listen'])),
  // The place of the key tells the channel, because with Shift held the top row types signs and
  // not digits.
  channel: (code) => showPreviewOnChannel(digitOf(code)),
  output: (code) => toggleOutputAt(digitOf(code)),
  reloadOutputs,

  suggestionLive: () => onTopSuggestion((id) => orv.ai.take(id, 'live')),
  suggestionPreview: () => onTopSuggestion((id) => orv.ai.take(id, 'preview')),
  suggestionDismiss: () => onTopSuggestion((id) => orv.ai.dismiss(id)),

  nextPane: () => cyclePanes(false),
  previousPane: () => cyclePanes(true),
};

/**
 * `Digit4` loses its first five letters and becomes 4. A code of another form gives a number that
 * means no digit key, often NaN.
 */
const digitOf = (code: string): number => Number(code.slice('Digit'.length));

function reloadOutputs(): unknown {
  // One output in a crash loop is enough. No state or no outputs gives an empty list, for which
  // `some` is false, so the notice appears and nothing is reloaded.
  const stopped = Object.values(state()?.outputStatus ?? {}).some(({ recovery }) => recovery.state === 'crash-loop');
  return stopped ? act(() => orv.outputs.reload()) : notify(getT()('shortcutsNotices.noneStopped'));
}

/**
 * Shared by the three suggestion keys, which differ just in the call they make with the id.
 */
function onTopSuggestion(action: (id: string) => Promise<void>): void {
  const [top] = state()?.suggestions ?? [];
  // The id is taken from the list as it stood at the key press, and the promise is dropped, so
  // nobody waits for the call.
  if (top) void act(() => action(top.id));
}
