import { cleanLowerThird, type LowerThird, lowerThirdText } from '../../shared/library/lowerThirds.ts';
import { type LayerContent, type LayerState, sameContent } from '../../shared/show/layers.ts';
import { announce } from '../kit/speech/announce.ts';
import { actOk, notify, setLowerThirdPreview, useStudio } from '../kit/studio.ts';
import { getT } from '../kit/useT.ts';

export const lowerThirdContent = (lowerThird: LowerThird): LayerContent => ({
  kind: 'text',
  text: lowerThirdText(lowerThird),
  style: lowerThird.style,
});

/** Only what the library holds can be compared: the layer has its words and colours as they were cleaned. */
export const isOnLive = (lowerThird: LowerThird, { lowerThird: live }: LayerState): boolean =>
  sameContent(lowerThirdContent(lowerThird), live);

export async function showOnLive(lowerThird: LowerThird): Promise<void> {
  if (!(await actOk(() => orv.layers.set('lowerThird', lowerThirdContent(lowerThird))))) return;
  announce(getT()('announce.lowerThirdShown', { name: lowerThird.line1 }));
}

export async function hideFromLive(): Promise<void> {
  if (await actOk(() => orv.layers.clear('lowerThird'))) announce(getT()('announce.lowerThirdHidden'));
}

/** Tries it over what Preview shows; no screen changes. */
export function previewLowerThird(lowerThird: LowerThird): void {
  updatePreviewed(lowerThird);
  announce(getT()('announce.lowerThirdPreviewing', { name: lowerThird.line1 }));
}

/** While it is edited; who works with a screen reader is not told at each letter. */
export const updatePreviewed = (lowerThird: LowerThird): void =>
  setLowerThirdPreview({ text: lowerThirdText(lowerThird), style: lowerThird.style });

/** Hides the lower third that is live, or shows the one that the operator has chosen. */
export async function toggleLowerThird(): Promise<void> {
  const { state, unsavedLowerThird: typed } = useStudio.getState();
  if (!state) return;
  if (state.layers.lowerThird) return hideFromLive();
  const { 'lowerThirds.saved': saved, 'lowerThirds.selectedId': selectedId } = state.settings;
  const chosen = (typed?.id === selectedId && cleanLowerThird(typed)) || saved.find(({ id }) => id === selectedId);
  if (chosen) await showOnLive(chosen);
  else notify(getT()('announce.noLowerThirdChosen'));
}
