import { create } from 'zustand';
import type { Orv } from '../../bridge/calls.ts';
import type { StateSnapshot } from '../../bridge/state.ts';
import { reuse } from './reuse.ts';

declare global {
  const orv: Orv;
}

interface Studio {
  /** As last pushed; null until the first one is there. */
  state: StateSnapshot | null;
  /** What the error toast says. */
  error: string | null;
}

export const useStudio = create<Studio>()(() => ({ state: null, error: null }));

/** Asks for the state once and follows every push; the answer ends that. */
export function connect(): () => void {
  orv.getState().then(receiveState, (error) => orv.logError(`Could not get the state: ${errorText(error)}`));
  return orv.onState(receiveState);
}

function receiveState(pushed: StateSnapshot): void {
  useStudio.setState(({ state }) => ({ state: reuse(state, pushed) }));
}

/** Runs what the operator asked for and gives its answer. A failure is shown to him here, once, and gives undefined. */
export async function act<Answer>(action: () => Promise<Answer>): Promise<Answer | undefined> {
  try {
    return await action();
  } catch (error) {
    useStudio.setState({ error: errorText(error) });
    return undefined;
  }
}

/** For an action without an answer: true when it was done. */
export async function actOk(action: () => Promise<unknown>): Promise<boolean> {
  return (await act(() => action().then(() => true))) ?? false;
}

function errorText(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}
