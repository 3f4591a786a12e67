/*
 * Checks a dropped file against what the layer takes, then either reports a refusal or registers
 * the file and sets it on the layer.
 */
import { mediaKind } from '../../../../shared/library/mediaKinds.ts';
import type { LayerId } from '../../../../shared/show/layers.ts';
import { LAYER_TEXTS } from '../../../../shared/show/layerTexts.ts';
import { act, setError } from '../../../kit/studio.ts';
import { getT } from '../../../kit/useT.ts';
import { LAYER_TAKES, usualFit } from './kinds.ts';

/** Shows a file from the desktop at once, if the layer takes its kind. */
export async function dropOnLayer(layer: LayerId, path: string): Promise<void> {
  // Judged by the path before anything is registered, so a refused file goes no further.
  const wanted = mediaKind(path);
  if (!LAYER_TAKES[layer].some((kind) => kind === wanted)) {
    // This is no component, so the translator comes from getT and not from the hook.
    const t = getT();
    const { name, refusal } = LAYER_TEXTS[layer];
    setError(t(refusal, { layer: t(name) }));
    return;
  }
  await act(async () => {
    const { kind, mediaUrl, name } = await orv.media.registerDropped(path);
    const file = { mediaUrl, name, fit: usualFit(layer) };
    await orv.layers.set(layer, kind === 'video' ? { kind, ...file, loop: true } : { kind: 'image', ...file });
  });
}
