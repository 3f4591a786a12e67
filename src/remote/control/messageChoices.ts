import type { PlainText } from '../texts/remoteT.ts';

/** One of a few, with its label. */
export interface Choice<Id extends string = string> {
  id: Id;
  text: PlainText;
}

export const MESSAGE_STYLES: readonly Choice<'banner' | 'ticker'>[] = [
  { id: 'banner', text: 'message.banner' },
  { id: 'ticker', text: 'message.ticker' },
];

export const MESSAGE_TARGETS: readonly Choice<'all' | 'audience' | 'stage'>[] = [
  { id: 'all', text: 'message.all' },
  { id: 'audience', text: 'message.audience' },
  { id: 'stage', text: 'message.stage' },
];

/** How a message that is on screen names those who see it. */
export const TARGET_WORDS: typeof MESSAGE_TARGETS = [
  { id: 'all', text: 'message.everyone' },
  { id: 'audience', text: 'message.audience' },
  { id: 'stage', text: 'message.stage' },
];
