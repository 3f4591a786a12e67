import type { LowerThird } from '../../../shared/library/lowerThirds.ts';
import { changeSetting } from '../../kit/changeSetting.ts';

export const changeSaved = (change: (saved: readonly LowerThird[]) => LowerThird[]): Promise<boolean> =>
  changeSetting(({ 'lowerThirds.saved': saved }) => ['lowerThirds.saved', change(saved)]);
