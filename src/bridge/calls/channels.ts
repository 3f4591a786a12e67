import type { ChannelLoop } from '../../shared/show/channels.ts';
import type { ShowTarget } from '../../shared/show/showTarget.ts';

/** Each but the first begins with the channel's id. */
export interface ChannelCalls {
  /** Answers the id. Without a name it is numbered. */
  'channels.create'(name: string): string;
  'channels.rename'(id: string, name: string): void;
  /** Screens that show it go back to the service. */
  'channels.remove'(id: string): void;
  /** Ends the steps of its loop. */
  'channels.show'(id: string, target: ShowTarget): void;
  'channels.next'(id: string): void;
  'channels.previous'(id: string): void;
  'channels.clear'(id: string): void;
  'channels.setLoop'(id: string, loop: ChannelLoop): void;
  'channels.addToLoop'(id: string, target: ShowTarget): void;
  /** From its first item. */
  'channels.startLoop'(id: string): void;
  /** What is shown stays. */
  'channels.stopLoop'(id: string): void;
}
