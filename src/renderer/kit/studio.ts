import { create } from 'zustand';
import type { Orv } from '../../bridge/orv.ts';
import type { StateChanges, StateSnapshot } from '../../bridge/state.ts';
import type { LowerThird, LowerThirdStyle } from '../../shared/library/lowerThirds.ts';
import type { ShowState } from '../../shared/show/showState.ts';
import type { ShowTarget } from '../../shared/show/showTarget.ts';
import type { BuiltDialog, DialogRequest } from './dialogRequest.ts';
import { setLive } from './levels.ts';
import { holdsChanges, holdsOperator } from './modals/modalLayers.ts';
import { loseChanges } from './modals/questions.ts';
import { reuse } from './reuse.ts';
import { uid } from './texts.ts';

declare global {
  const orv: Orv;
}

/** What a toast says. The id tells apart a text that is said again. */
interface Said {
  id: string;
  text: string;
}

export interface Studio {
  /** With every change that was pushed; null until it is there. */
  state: StateSnapshot | null;
  /** The same for what is in Preview and on Live. */
  show: ShowState | null;
  /** What the error toast says. */
  error: Said | null;
  /** What the notice toast says, when there is no error. */
  notice: Said | null;
  dialog: DialogRequest | null;
  /** The command palette is open. */
  palette: boolean;
  /** The notifications are open. */
  bell: boolean;
  /** Tried over Preview, not yet on the screens. */
  lowerThirdPreview: { text: string; style: LowerThirdStyle } | null;
  /** The one that is being typed, until the library has it: a key that shows it does not wait for that. */
  unsavedLowerThird: LowerThird | null;
  /** The header of the open service at whose section's end new items go. */
  addTarget: string | null;
  /** The newest verse heard by the AI that the operator has seen. */
  aiVerseSeen: string | null;
  /** The scripture tab opens each verse that the AI hears. */
  aiFollow: boolean;
}

export const useStudio = create<Studio>()(() => ({
  state: null,
  show: null,
  error: null,
  notice: null,
  dialog: null,
  palette: false,
  bell: false,
  lowerThirdPreview: null,
  unsavedLowerThird: null,
  addTarget: null,
  aiVerseSeen: null,
  aiFollow: true,
}));

const said = (text: string | null): Said | null => (text === null ? null : { id: uid(), text });
export const setError = (error: string | null): void => useStudio.setState({ error: said(error) });
export const setNotice = (notice: string | null): void => useStudio.setState({ notice: said(notice) });
/**
 * In the place of the dialog that is open, if there is one; null closes it. For dialogs that have done their work: nothing is asked. One that is
 * asked for while it is open stays as it is.
 */
export const showDialog = (dialog: DialogRequest<BuiltDialog> | null): void =>
  useStudio.setState(({ dialog: shown }) => ({ dialog: reuse(shown, dialog) }));
/** For a dialog that leaves: `next` takes its place. Another one that was opened while it worked, as on a save, stays. */
export function leaveDialog(dialog: DialogRequest, next: DialogRequest<BuiltDialog> | null = null): void {
  if (useStudio.getState().dialog === dialog) showDialog(next);
}
/** For whoever wants a dialog: changes in the open one are not dropped without a question. */
export function open(dialog: DialogRequest<BuiltDialog>): void {
  if (holdsOperator()) return;
  const show = () => showDialog(dialog);
  setBell(false);
  if (holdsChanges()) void loseChanges(show);
  else show();
}
/** Whatever opens closes the notifications: they would lie over it, and keep the keyboard. */
export const setPalette = (palette: boolean): void => useStudio.setState({ palette, bell: false });
export const setBell = (bell: boolean): void => useStudio.setState({ bell });
export const setLowerThirdPreview = (lowerThirdPreview: Studio['lowerThirdPreview']): void => useStudio.setState({ lowerThirdPreview });
export const setUnsavedLowerThird = (unsavedLowerThird: LowerThird | null): void => useStudio.setState({ unsavedLowerThird });
export const setAddTarget = (addTarget: string | null): void => useStudio.setState({ addTarget });
export const setAiVerseSeen = (aiVerseSeen: string | null): void => useStudio.setState({ aiVerseSeen });
export const setAiFollow = (aiFollow: boolean): void => useStudio.setState({ aiFollow });

/** For what comes some time after the operator asked for it: he may be typing into another dialog by then, and closes that first. */
export function openWhenFree(dialog: DialogRequest<BuiltDialog>): void {
  const openIfFree = () => {
    // Asked anew: of two that wait, the other may have opened just now.
    if (useStudio.getState().dialog !== null) return;
    end();
    open(dialog);
  };
  const end = useStudio.subscribe(openIfFree);
  openIfFree();
}

/** Asks for the whole state and the show, and follows every change of them; the answer ends that. */
export function connect(): () => void {
  const missing = (error: unknown) => orv.logError(`Could not get the state: ${errorText(error)}`);
  const askState = () => void orv.getState().then(setState, missing);
  const takeChanges = (changes: StateChanges) => {
    const { state } = useStudio.getState();
    if (state) setState({ ...state, ...changes });
    // Without the whole state they are of no use.
    else askState();
  };
  askState();
  orv.getShow().then(setShow, missing);
  const ends = [orv.onState(takeChanges), orv.onShow(setShow), orv.onAudioLevels(setLive), orv.onWarning(setError)];
  return () => {
    for (const end of ends) end();
  };
}

const setState = (next: StateSnapshot): void => useStudio.setState(({ state }) => ({ state: reuse(state, next) }));
const setShow = (pushed: ShowState): void => useStudio.setState(({ show }) => ({ show: reuse(show, pushed) }));

/** Says what was done. */
export const notify = (text: string): void => setNotice(text);

/** Runs what the operator asked for and gives its answer. A failure is shown to him here, once, and gives undefined. */
export async function act<Answer>(action: () => Promise<Answer>): Promise<Answer | undefined> {
  try {
    return await action();
  } catch (error) {
    setError(errorText(error));
    return undefined;
  }
}

/** True when it was done, also for an action without an answer: notices, announcements and closing wait for that. */
export async function actOk(action: () => Promise<unknown>): Promise<boolean> {
  return (await act(() => action().then(() => true))) ?? false;
}

/** Shows it on the screens at once, whatever is in Preview. */
export const sendLive = (target: ShowTarget, index = 0): Promise<boolean> => actOk(() => orv.show.goLive(target, index));

export function errorText(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}
