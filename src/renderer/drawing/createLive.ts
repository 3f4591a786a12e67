/*
 * Chooses by kind and source how a moving picture is shown. Whichever way is taken, the caller
 * gets a `LiveView` and must call its `stop` to release the source.
 */
import type { LiveCalls } from '../../bridge/liveCalls.ts';
import { cast } from './cast.ts';
import { device } from './device.ts';
import { framesFrom } from './framesFrom.ts';
import type { LiveContents, LiveView, LiveViewNeeds } from './LiveView.ts';

/** Opens the source in this page, which asks the main process by `calls`. */
export function createLive(content: LiveContents, calls: LiveCalls, needs: LiveViewNeeds): LiveView {
  // Handled first, which leaves only `live` contents, with their `source`, for the switch.
  if (content.kind === 'web') return framesFrom((viewId) => calls.openWeb(content.url, viewId), 'contain', calls, needs);
  switch (content.source) {
    case 'ndi':
      return framesFrom((viewId) => calls.openLive(content.id, viewId), content.fit, calls, needs);
    case 'device':
      return device(content, needs);
    case 'cast':
      return cast(content, calls, needs);
  }
}
