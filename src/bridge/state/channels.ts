import type { ChannelConfig } from '../../shared/show/channels.ts';

export interface ChannelsState {
  channels: Pick<ChannelConfig, 'id' | 'name'>[];
}
