import type { LowerThird } from '../../../shared/library/lowerThirds.ts';
import { actOk, useStudio } from '../../kit/studio.ts';

let last: Promise<unknown> = Promise.resolve();

/**
 * The list is saved whole: each change begins with the newest one, which has what the change before it has made, and what was changed on another
 * computer.
 */
export function changeSaved(change: (saved: readonly LowerThird[]) => LowerThird[]): Promise<boolean> {
  const next = last.then(() =>
    actOk(() => orv.settings.set('lowerThirds.saved', change(useStudio.getState().state?.settings['lowerThirds.saved'] ?? []))),
  );
  last = next;
  return next;
}
