import type { ChannelConfig } from '../../shared/show/channels.ts';
import type { LayerId, LayerState } from '../../shared/show/layers.ts';

export interface ChannelsState {
  channels: ChannelState[];
}

export interface ChannelState extends ChannelConfig {
  layers: LayerState;
  /** When what a layer holds went up, in ms since 1970. */
  starts: Partial<Record<LayerId, number>>;
  /** The slide shown, from 0, and how many its item has. */
  showing: { title: string; index: number; count: number } | null;
  /** What the items of the loop are called, in their order. */
  loopTitles: string[];
  /** When the loop takes its next step, in ms since 1970. */
  nextAt: number | null;
}
