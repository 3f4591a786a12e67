import type { ChannelCalls } from '../../bridge/calls/channels.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { ChannelsState } from '../../bridge/state/channels.ts';
import type { Slices } from '../../bridge/state.ts';
import { mainT } from '../../i18n/said.ts';
import { playLength } from '../../shared/library/media.ts';
import { libraryIdOf } from '../../shared/library/mediaUrl.ts';
import { channelName, cleanLoop } from '../../shared/show/channels.ts';
import { cleanTarget } from '../../shared/show/showTarget.ts';
import { describeItem } from '../library/records/describeItem.ts';
import type { ChannelHubNeeds } from '../show/ChannelHub.ts';
import { givenText } from './given.ts';
import { pushChannels } from './outputPages.ts';
import type { Parts } from './parts.ts';
import { serviceItems } from './services.ts';

export function channelsNeeds(parts: Parts): ChannelHubNeeds {
  const { clock, log, resolver, media, settings } = parts;
  return {
    clock,
    log,
    resolver,
    filmLength: ({ mediaUrl, play = { inMs: 0, outMs: null } }) =>
      playLength(media.get(libraryIdOf(mediaUrl) ?? '')?.durationMs ?? null, play),
    serviceItems: () => serviceItems(parts),
    configs: () => settings.get('channels.list'),
    save: (configs) => settings.set('channels.list', configs),
    onChange: () => {
      pushChannels(parts);
      parts.publish('channels');
    },
  };
}

export const channelsState = (parts: Parts): Slices<ChannelsState> => ({
  channels: () =>
    parts.channels.list().map(({ config, channel }) => ({
      ...config,
      layers: channel.layers.get(),
      starts: channel.layers.starts(),
      showing: channel.showing,
      loopTitles: config.loop.items.map((item) => describeItem(item, parts).title),
      nextAt: channel.nextAt,
    })),
});

export function channelAnswers(parts: Parts): Answers<ChannelCalls> {
  const { channels, library, outputs } = parts;
  return {
    'channels.create': (name) => channels.create(channelName(name, mainT()('resources.chDefaultName', { n: channels.list().length + 1 }))),
    'channels.rename': (id, name) => channels.rename(givenText(id), givenText(name)),
    'channels.remove': (given) => {
      const id = givenText(given);
      for (const output of outputs.list()) if (output.channel === id) library.updateOutput(output.id, { channel: null });
      channels.remove(id);
    },
    'channels.show': (id, target) => channels.show(givenText(id), cleanTarget(target, 'show')),
    'channels.next': (id) => channels.next(givenText(id)),
    'channels.previous': (id) => channels.previous(givenText(id)),
    'channels.clear': (id) => channels.clear(givenText(id)),
    'channels.setLoop': (id, loop) => channels.setLoop(givenText(id), cleanLoop(loop)),
    'channels.addToLoop': (id, target) => channels.addToLoop(givenText(id), cleanTarget(target, 'show')),
    'channels.startLoop': (id) => channels.startLoop(givenText(id)),
    'channels.stopLoop': (id) => channels.stopLoop(givenText(id)),
  };
}
