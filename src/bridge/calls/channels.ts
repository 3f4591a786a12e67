import type { ShowTarget } from '../../shared/show/showTarget.ts';

export interface ChannelCalls {
  'channels.show'(id: string, target: ShowTarget): void;
}
