/*
 * Maps each command to what it does and runs it, whichever part of the frame asks. An action is
 * either a function, called at once with the code of the key, or a record whose `opens` builds a
 * dialog request. `runCommand` opens such a request if the dialog is built and otherwise shows an
 * error; `lacksDialog` asks the same question without opening anything. State is read from the
 * store at the moment of the call, so toggles work from the current value.
 */
import type { Command } from '../../shared/app/commands.ts';
import { type DialogRequest, isBuilt } from '../kit/dialogRequest.ts';
import { act, notify, open, setBell, setError, setPalette, useStudio } from '../kit/studio.ts';
import { getT } from '../kit/useT.ts';
import { toggleLiveVideo } from '../live/liveVideo.ts';
import { toggleLowerThird } from '../live/lowerThirds.ts';
import { showPreviewOnChannel } from '../live/showPreviewOn.ts';
import { toggleMonitorVideo } from '../live/toggleMonitorVideo.ts';
import { toggleScripturePanel } from '../panes/scripture/scripturePanel.ts';
import { resetWorkspaceLayout } from './resetWorkspaceLayout.ts';
import { cyclePanes } from './shortcuts/cyclePanes.ts';
import { toggleOutputAt } from './titleBar/toggleOutput.ts';

/** One that opens a dialog names it, so that others can tell before it opens. `code` is the place of the key that was pressed. */
type Action = { opens(): DialogRequest } | ((code: string) => unknown);

/**
 * A function and not a constant: the actions are defined once but must see the store as it is when
 * they run.
 */
const studio = () => useStudio.getState();
const state = () => studio().state;

/** What each command does. */
export const ACTIONS: Readonly<Record<Command, Action>> = {
  outputs: { opens: () => ({ kind: 'settings', tab: 'outputs' }) },
  stageLayouts: { opens: () => ({ kind: 'stageLayouts', layoutId: null }) },
  remote: { opens: () => ({ kind: 'settings', tab: 'remote' }) },
  midi: { opens: () => ({ kind: 'settings', tab: 'midi' }) },
  ai: { opens: () => ({ kind: 'settings', tab: 'ai' }) },
  notes: { opens: () => ({ kind: 'notes' }) },
  broadcast: { opens: () => ({ kind: 'broadcast' }) },
  services: { opens: () => ({ kind: 'services', sessionId: state()?.broadcast.session?.id ?? null }) },
  team: { opens: () => ({ kind: 'team' }) },
  store: { opens: () => ({ kind: 'store' }) },
  notifications: () => setBell(!studio().bell),
  backups: { opens: () => ({ kind: 'backups' }) },
  language: { opens: () => ({ kind: 'settings', tab: 'language' }) },

  // Calls to `orv` go through `act`, wrapped in a function so that `act` itself starts them.
  goLive: () => act(() => orv.show.goLive()),
  next: () => act(() => orv.show.next()),
  previous: () => act(() => orv.show.previous()),
  logo: () => act(() => orv.show.logo()),
  black: () => act(() => orv.show.black()),
  clear: () => act(() => orv.show.clear()),
  lowerThird: toggleLowerThird,
  scriptures: toggleScripturePanel,
  // The digit comes from the place of the key, so `Digit3` means channel 3 even when Shift makes
  // the key type another character.
  channel: (code) => showPreviewOnChannel(digitOf(code)),
  suggestionLive: () => onTopSuggestion((id) => orv.ai.take(id, 'live')),
  suggestionPreview: () => onTopSuggestion((id) => orv.ai.take(id, 'preview')),
  suggestionDismiss: () => onTopSuggestion((id) => orv.ai.dismiss(id)),
  // Sends the opposite of the present value; while there is no state yet, that is true.
  rehearsal: () => act(() => orv.show.rehearsal(!state()?.rehearsal)),
  monitorVideo: toggleMonitorVideo,
  liveVideo: toggleLiveVideo,
  output: (code) => toggleOutputAt(digitOf(code)),
  countdown: () => act(() => orv.show.countdown('toggle')),
  countdownLess: () => act(() => orv.show.countdown('subtract')),
  countdownMore: () => act(() => orv.show.countdown('add')),
  listening: () => act(() => orv.settings.set('ai.listen', !state()?.settings['ai.listen'])),
  reloadOutputs,

  palette: () => setPalette(!studio().palette),
  nextPane: () => cyclePanes(false),
  previousPane: () => cyclePanes(true),
  shortcuts: { opens: () => ({ kind: 'shortcuts' }) },
  undo: () => act(() => orv.history.undo()),
  redo: () => act(() => orv.history.redo()),

  resetLayout: resetWorkspaceLayout,
  theme: { opens: () => ({ kind: 'settings', tab: 'appearance' }) },
  backUpNow,
};

/** For keys, the palette, the menu and the buttons of the frame. */
export function runCommand(command: Command, code = ''): void {
  const action = ACTIONS[command];
  // The result, often a promise, is dropped: callers cannot wait for the command to finish.
  if (typeof action === 'function') return void action(code);
  // Built anew for each run, because a request can hold current data, such as the session id for
  // `services`.
  const request = action.opens();
  if (isBuilt(request)) open(request);
  else setError(getT()('workspace.notBuilt'));
}

/** It opens a dialog that there is not yet. */
export function lacksDialog(command: Command): boolean {
  // A command that is a function opens no listed dialog, so the answer for it is false. For the
  // others this builds a request just to test it.
  const action = ACTIONS[command];
  return typeof action !== 'function' && !isBuilt(action.opens());
}

/**
 * Cuts off the five letters of `Digit`: `Digit3` gives 3. An empty code, the default of
 * `runCommand`, gives 0.
 */
const digitOf = (code: string): number => Number(code.slice('Digit'.length));

/**
 * Reloads when at least one output is in a crash loop; otherwise, also before any status has
 * arrived, it just tells that none has stopped.
 */
function reloadOutputs(): unknown {
  const stopped = Object.values(state()?.outputStatus ?? {}).some(({ recovery }) => recovery.state === 'crash-loop');
  return stopped ? act(() => orv.outputs.reload()) : notify(getT()('shortcutsNotices.noneStopped'));
}

/**
 * Acts on the first suggestion in the list. With an empty list or no state yet, `top` is undefined
 * and nothing happens.
 */
function onTopSuggestion(action: (id: string) => Promise<void>): void {
  const [top] = state()?.suggestions ?? [];
  if (top) void act(() => action(top.id));
}

async function backUpNow(): Promise<void> {
  // The notice needs the counts of the finished backup, so it waits for the result and stays away
  // when `act` gives none.
  const backup = await act(() => orv.backups.backUp());
  if (backup) notify(getT()('palette.backedUp', backup.counts));
}
