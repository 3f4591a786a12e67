/*
 * Writes the saved lower thirds by passing the present list through the caller's function, and
 * resolves to whether that succeeded.
 */
import type { LowerThird } from '../../../shared/library/lowerThirds.ts';
import { changeSetting } from '../../kit/changeSetting.ts';
import { actOk } from '../../kit/studio.ts';

export const changeSaved = (change: (saved: readonly LowerThird[]) => LowerThird[]): Promise<boolean> =>
  actOk(() => changeSetting(({ 'lowerThirds.saved': saved }) => ['lowerThirds.saved', change(saved)]));
