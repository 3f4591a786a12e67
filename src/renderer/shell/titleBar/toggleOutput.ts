import { create } from 'zustand';
import type { Output } from '../../../shared/library/outputs.ts';
import { act, useStudio } from '../../kit/studio.ts';

/** The outputs that are being turned on or off, by id: true are those that go on. */
export const useTurning = create<Readonly<Record<string, boolean>>>()(() => ({}));

/** Pressing twice does it once. */
export async function toggleOutput({ id, enabled }: Pick<Output, 'id' | 'enabled'>): Promise<void> {
  if (id in useTurning.getState()) return;
  useTurning.setState({ [id]: !enabled });
  await act(() => orv.outputs.update(id, { enabled: !enabled }));
  const { [id]: _done, ...others } = useTurning.getState();
  useTurning.setState(others, true);
}

/** As the title bar shows them. */
export const inPlace = (outputs: readonly Output[]): Output[] => outputs.toSorted((a, b) => a.position - b.position);

/** The output at a place of the title bar, from 1. */
export function toggleOutputAt(place: number): void {
  const output = inPlace(useStudio.getState().state?.outputs ?? [])[place - 1];
  if (output) void toggleOutput(output);
}
