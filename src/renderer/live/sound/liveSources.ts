import { sourceKeyOf } from '../../../shared/outputs/soundMix.ts';
import type { LayerContent, LayerState } from '../../../shared/show/layers.ts';
import type { LiveAudio } from '../../../shared/show/showState.ts';

/** Of the others, none ever sounds. */
const SOUNDING = ['media', 'slide', 'props'] as const;
const NAME_LENGTH = 40;

export interface SoundSource {
  /** The name that the sound mix has for it. */
  key: string;
  name: string;
}

/** What on Live can be heard, each thing once. */
export function liveSources(layers: LayerState, audio: LiveAudio | null): SoundSource[] {
  const names = new Map<string, string>();
  for (const id of SOUNDING) {
    const content = layers[id];
    const key = content && sourceKeyOf(content);
    if (key && !names.has(key)) names.set(key, nameOf(content));
  }
  if (audio && !names.has(audio.source)) names.set(audio.source, audio.title);
  return Array.from(names, ([key, name]) => ({ key, name }));
}

function nameOf(content: LayerContent): string {
  if (content.kind === 'web') return content.url.replace(/^https?:\/\//, '').slice(0, NAME_LENGTH);
  return 'name' in content ? content.name : '';
}
