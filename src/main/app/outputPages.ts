import type { Output } from '../../shared/library/outputs.ts';
import { DEFAULT_STAGE_LAYOUT } from '../../shared/library/stageLayouts.ts';
import { outputView, withStarts } from '../../shared/outputs/outputView.ts';
import { programGain, sourceKeyOf } from '../../shared/outputs/soundMix.ts';
import type { StageFeed } from '../../shared/outputs/stageFeed.ts';
import type { LayerState, OutputLayers } from '../../shared/show/layers.ts';
import type { LiveLayers, ThemedSlidesNeeds } from '../outputs/ThemedSlides.ts';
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

/** The room's sound comes from one page: that of the first audience output that is open. */
export function soundOutput({ outputs, outputWindows }: Parts): string | null {
  const open = new Set(outputWindows.openIds());
  return outputs.list().find(({ id, enabled, kind }) => enabled && kind === 'audience' && open.has(id))?.id ?? null;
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
export function pushOutputs({ db, outputs, outputWindows, themedSlides, log }: Parts): void {
  // When the program quits, the last slide may be drawn after the library was closed.
  if (!db.open) return;
  const themed = outputs.list().filter((output) => output.enabled && isThemed(output));
  const ids = new Set(themed.map(({ id }) => id));
  const follow = themedSlides.follow();
  const waiting = new Set(themed.filter(({ themeId }) => !follow || !themedSlides.get(themeId)).map(({ id }) => id));
  outputWindows.pushLayers((id) => !waiting.has(id));
  const drawn = themedSlides.refresh(new Set(themed.flatMap(({ themeId }) => themeId ?? [])));
  log.inBackground(
    'Drawing outputs in their own themes',
    drawn.then((isNewest) => isNewest && outputWindows.pushLayers((id) => ids.has(id))),
  );
}
