import type { LiveAudio } from '../../../shared/show/showState.ts';

/** What is left of the music before a service, from 1 to 0; it goes when its countdown has ended. */
export function musicLeft({ fadeOutAt, fadeSec = 8 }: Pick<LiveAudio, 'fadeOutAt' | 'fadeSec'>, now: number): number {
  return typeof fadeOutAt === 'number' ? Math.min(1, Math.max(0, 1 - (now - fadeOutAt) / Math.max(1, fadeSec * 1000))) : 1;
}
