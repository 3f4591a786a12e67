/*
 * Shows and hides the lower third on the live screens by orders to orv, and announces what came of
 * it. toggleLowerThird decides from the studio's state which of the two is due.
 */
import { type LowerThird, lowerThirdText } from '../../shared/library/lowerThirds.ts';
import type { LayerContent } from '../../shared/show/layers.ts';
import { announce } from '../kit/speech/announce.ts';
import { actOk, notify, useStudio } from '../kit/studio.ts';
import { getT } from '../kit/useT.ts';

export const lowerThirdContent = (lowerThird: LowerThird): LayerContent => ({
  kind: 'text',
  text: lowerThirdText(lowerThird),
  style: lowerThird.style,
});

export async function showOnLive(lowerThird: LowerThird): Promise<void> {
  // A failed order ends here, so that nothing is announced that did not happen.
  if (!(await actOk(() => orv.layers.set('lowerThird', lowerThirdContent(lowerThird))))) return;
  announce(getT()('announce.lowerThirdShown', { name: lowerThird.line1 }));
}

export async function hideFromLive(): Promise<void> {
  if (await actOk(() => orv.layers.clear('lowerThird'))) announce(getT()('announce.lowerThirdHidden'));
}

/** Hides the lower third that is live, or shows the one that the operator has chosen. */
export async function toggleLowerThird(): Promise<void> {
  const { state } = useStudio.getState();
  if (!state) return;
  // Whichever lower third is live is hidden, even when another has been chosen since: to change
  // over takes two calls.
  if (state.layers.lowerThird) return hideFromLive();
  const { 'lowerThirds.saved': saved, 'lowerThirds.selectedId': selectedId } = state.settings;
  const chosen = saved.find(({ id }) => id === selectedId);
  if (chosen) await showOnLive(chosen);
  else notify(getT()('announce.noLowerThirdChosen'));
}
