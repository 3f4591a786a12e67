import { type ApiState, buildApiState } from '../../shared/remote/apiState.ts';
import { oncePerTurn } from '../base/oncePerTurn.ts';
import type { Parts } from './parts.ts';
import { serviceDetail } from './services.ts';

/** The show as others see it, built at most once between two changes; its time is that of the call. */
export function apiState(parts: Parts): ApiState {
  parts.apiState ??= build(parts);
  return { ...parts.apiState, now: parts.clock.now() };
}

/** To be called after every change of the show, the layers or the library: stage pages hear of it once a turn. */
export function apiChanges(parts: Parts): () => void {
  const push = oncePerTurn(() => parts.outputWindows.pushStage());
  return () => {
    parts.apiState = null;
    push();
  };
}

function build(parts: Parts): ApiState {
  const { show, layers, settings, songs, clock } = parts;
  return buildApiState({
    seq: ++parts.apiSeq,
    show: show.state(),
    following: show.followingItem(),
    layers: layers.get(),
    service: serviceDetail(parts),
    // Nobody translates captions yet.
    captions: { on: settings.get('ai.captions'), languages: [] },
    songKey: (id) => songs.outline(id)?.key ?? null,
    now: clock.now(),
  });
}
