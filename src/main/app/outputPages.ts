import type { Output } from '../../shared/library/outputs.ts';
import { DEFAULT_STAGE_LAYOUT } from '../../shared/library/stageLayouts.ts';
import { outputView, withStarts } from '../../shared/outputs/outputView.ts';
import { programGain, sourceKeyOf } from '../../shared/outputs/soundMix.ts';
import type { StageFeed } from '../../shared/outputs/stageFeed.ts';
import type { LayerState, OutputLayers } from '../../shared/show/layers.ts';
import type { LiveLayers, ThemedSlidesNeeds } from '../outputs/ThemedSlides.ts';
import type { Channel } from '../show/Channel.ts';
import type { Parts } from './parts.ts';

export const themedSlidesNeeds = (parts: Parts): ThemedSlidesNeeds => ({
  themedLive: (themeId) => parts.show.themedLive(themeId),
  liveLayers: () => liveLayers(parts),
});

const liveLayers = ({ layers }: Parts): LiveLayers => ({
  contents: layers.get(),
  starts: layers.starts(),
  transports: layers.transports(),
});

/** What an output's page draws now. One with a theme of its own goes on with what it shows until its next slide is drawn. */
export function layersFor(parts: Parts, outputId: string): OutputLayers {
  const output = parts.outputs.get(outputId);
  const channel = output && channelOf(parts, output);
  if (channel) return withStarts(outputView(channel.layers.get(), output, { audible: false, themed: null }), channel.layers.starts());
  const { contents, starts, transports } = output && isThemed(output) ? parts.themedSlides.layers : liveLayers(parts);
  return withStarts(output ? viewOf(parts, output, contents) : contents, starts, transports);
}

function viewOf(parts: Parts, output: Output, contents: LayerState): OutputLayers {
  const { settings, themedSlides } = parts;
  const [master, program, preview] = [settings.get('audio.master'), settings.get('audio.program'), settings.get('audio.preview')];
  const mix = { master, program, preview, sources: settings.get('audio.sources') };
  return outputView(contents, output, {
    audible: output.id === soundOutput(parts),
    gain: (content) => programGain(mix, sourceKeyOf(content)),
    themed: isThemed(output) ? themedSlides.get(output.themeId) : null,
  });
}

/** What an output shows in the place of Live; null for one that shows Live, also because its channel is gone. */
export const channelOf = ({ channels }: Parts, { kind, channel }: Output): Channel | null =>
  kind === 'audience' ? channels.find(channel) : null;

/** The room's sound comes from one page: that of the first audience output that is open and shows Live. */
export function soundOutput(parts: Parts): string | null {
  const open = new Set(parts.outputWindows.openIds());
  const sounds = (output: Output) => output.enabled && output.kind === 'audience' && open.has(output.id) && !channelOf(parts, output);
  return parts.outputs.list().find(sounds)?.id ?? null;
}

/** What an output's stage page shows now. */
export function stageFeed(parts: Parts, outputId: string): StageFeed {
  const { outputs, stageLayouts, settings, language, showFeed } = parts;
  const layoutId = outputs.get(outputId)?.stageLayoutId;
  return {
    state: showFeed.get(),
    layout: stageLayouts.get(layoutId ?? '')?.def ?? DEFAULT_STAGE_LAYOUT,
    clockFormat: settings.get('clock.format'),
    locale: language.mainLocale(),
  };
}

const isThemed = ({ kind, themeId }: Output) => kind === 'audience' && themeId !== null;

/** After every change of the live layers. An output with a theme of its own waits for its slide and never shows the one of the others. */
export function pushOutputs(parts: Parts): void {
  const { db, outputs, outputWindows, themedSlides, log } = parts;
  // When the program quits, the last slide may be drawn after the library was closed.
  if (!db.open) return;
  const onLive = outputs.list().filter((output) => !channelOf(parts, output));
  const themed = onLive.filter((output) => output.enabled && isThemed(output));
  const ids = new Set(themed.map(({ id }) => id));
  const follow = themedSlides.follow();
  const waiting = new Set(themed.filter(({ themeId }) => !follow || !themedSlides.get(themeId)).map(({ id }) => id));
  const ready = new Set(onLive.flatMap(({ id }) => (waiting.has(id) ? [] : id)));
  outputWindows.pushLayers((id) => ready.has(id));
  const drawn = themedSlides.refresh(new Set(themed.flatMap(({ themeId }) => themeId ?? [])));
  log.inBackground(
    'Drawing outputs in their own themes',
    drawn.then((isNewest) => isNewest && outputWindows.pushLayers((id) => ids.has(id))),
  );
}

/** The same for the outputs that show a channel, after every change of one. */
export function pushChannels(parts: Parts): void {
  const { outputs, outputWindows } = parts;
  const ids = new Set(outputs.list().flatMap((output) => (channelOf(parts, output) ? output.id : [])));
  if (ids.size > 0) outputWindows.pushLayers((id) => ids.has(id));
}
