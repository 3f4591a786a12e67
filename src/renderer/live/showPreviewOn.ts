/*
 * Sends what stands in Preview to another channel, either to show it or to add it to that
 * channel's loop. Both ways first turn the Preview position into a target, and report an error
 * when there is none.
 */
import type { ShowPosition } from '../../shared/show/showState.ts';
import type { ShowTarget } from '../../shared/show/showTarget.ts';
import { announce } from '../kit/speech/announce.ts';
import { act, actOk, notify, setError, useStudio } from '../kit/studio.ts';
import { getT } from '../kit/useT.ts';

/** What stands there, as it can be shown somewhere else too. */
export function targetOf({ serviceItemId, item }: ShowPosition): ShowTarget {
  // An item of the service is named by its id there; anything else travels as a whole draft,
  // without its own id.
  if (serviceItemId !== null) return { serviceItemId };
  const { id: _id, ...draft } = item.item;
  return { draft };
}

/** Null when there is nothing in Preview. */
function previewTarget(): ShowTarget | null {
  const preview = useStudio.getState().show?.preview;
  return preview && !preview.item.missing ? targetOf(preview) : null;
}

export async function showPreviewOn(channelId: string, name: string): Promise<void> {
  const target = previewTarget();
  if (!target) return setError(getT()('errors.nothingInPreview'));
  // Read before the wait, because Preview may hold something else by the time the channel answers.
  const title = useStudio.getState().show?.preview?.item.title ?? '';
  if (await actOk(() => orv.channels.show(channelId, target))) announce(getT()('announce.channelShowing', { title, name }));
}

export async function addPreviewToLoop(channelId: string): Promise<void> {
  const target = previewTarget();
  if (target) await act(() => orv.channels.addToLoop(channelId, target));
  else setError(getT()('errors.nothingInPreview'));
}

/** Channels are counted from 1. */
export async function showPreviewOnChannel(n: number): Promise<void> {
  // Channel 1 is at index 0; a number without a channel gives undefined and ends in a notice.
  const channel = useStudio.getState().state?.channels[n - 1];
  if (channel) await showPreviewOn(channel.id, channel.name);
  else notify(getT()('announce.noChannel', { n }));
}
