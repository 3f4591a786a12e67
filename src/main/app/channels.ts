import type { ChannelCalls } from '../../bridge/calls/channels.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { ChannelsState } from '../../bridge/state/channels.ts';
import type { Slices } from '../../bridge/state.ts';
import { failure } from '../../i18n/said.ts';
import { absentCalls } from './absentCalls.ts';

export const channelAnswers: Answers<ChannelCalls> = {
  'channels.show': () => {
    throw failure('errors.channelGone');
  },
};

export const channelsState: Slices<ChannelsState> = { channels: () => [] };

export const absentChannelCalls = absentCalls(
  'resources.tabChannels',
  'channels',
  'create rename remove next previous clear setLoop addToLoop startLoop stopLoop',
);
