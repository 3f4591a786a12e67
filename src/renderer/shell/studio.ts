import { create } from 'zustand';
import type { Orv } from '../../bridge/calls.ts';
import type { StateSnapshot } from '../../bridge/state.ts';
import type { LowerThirdStyle } from '../../shared/library/lowerThirds.ts';
import type { DialogRequest } from './dialogRequest.ts';
import { reuse } from './reuse.ts';

declare global {
  const orv: Orv;
}

export interface Studio {
  /** As last pushed; null until the first one is there. */
  state: StateSnapshot | null;
  /** What the error toast says. */
  error: string | null;
  /** What the notice toast says, when there is no error. */
  notice: string | null;
  dialog: DialogRequest | null;
  /** The command palette is open. */
  palette: boolean;
  /** The notifications are open. */
  bell: boolean;
  /** Tried over Preview, not yet on the screens. */
  lowerThirdPreview: { text: string; style: LowerThirdStyle } | null;
  /** The header of the open service at whose section's end new items go. */
  addTarget: string | null;
  /** The newest verse heard by the AI that the operator has seen. */
  aiVerseSeen: string | null;
  /** The scripture tab opens each verse that the AI hears. */
  aiFollow: boolean;
}

export const useStudio = create<Studio>()(() => ({
  state: null,
  error: null,
  notice: null,
  dialog: null,
  palette: false,
  bell: false,
  lowerThirdPreview: null,
  addTarget: null,
  aiVerseSeen: null,
  aiFollow: true,
}));

export const setError = (error: string | null): void => useStudio.setState({ error });
export const setNotice = (notice: string | null): void => useStudio.setState({ notice });
/** In the place of the dialog that is open, if there is one; null closes it. */
export const open = (dialog: DialogRequest | null): void => useStudio.setState({ dialog });
export const setPalette = (palette: boolean): void => useStudio.setState({ palette });
export const setBell = (bell: boolean): void => useStudio.setState({ bell });
export const setLowerThirdPreview = (lowerThirdPreview: Studio['lowerThirdPreview']): void => useStudio.setState({ lowerThirdPreview });
export const setAddTarget = (addTarget: string | null): void => useStudio.setState({ addTarget });
export const setAiVerseSeen = (aiVerseSeen: string | null): void => useStudio.setState({ aiVerseSeen });
export const setAiFollow = (aiFollow: boolean): void => useStudio.setState({ aiFollow });

/** Asks for the state once and follows every push; the answer ends that. */
export function connect(): () => void {
  orv.getState().then(receiveState, (error) => orv.logError(`Could not get the state: ${errorText(error)}`));
  return orv.onState(receiveState);
}

function receiveState(pushed: StateSnapshot): void {
  useStudio.setState(({ state }) => ({ state: reuse(state, pushed) }));
}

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

export function errorText(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}
