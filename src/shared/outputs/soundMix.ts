import { cleanBoolean, cleanNumber, partOf, roundTo } from '../library/cleaning.ts';
import { mediaIdOf } from '../library/mediaUrl.ts';
import type { LayerContent } from '../show/layers.ts';

export interface SoundBus {
  /** 0 to 1. */
  volume: number;
  muted: boolean;
}

export interface SoundMix {
  /** Everything that the program plays. */
  master: SoundBus;
  /** What plays on Live. */
  program: SoundBus;
  /** The operator listening to Preview. */
  preview: SoundBus;
  /** By source key; a source that is not in it has its default. */
  sources: Readonly<Record<string, SoundBus>>;
}

export const DEFAULT_BUS: SoundBus = { volume: 1, muted: false };
export const DEFAULT_PREVIEW_BUS: SoundBus = { volume: 0.8, muted: true };

export function cleanBus(raw: unknown, fallback = DEFAULT_BUS): SoundBus {
  const { volume, muted } = partOf(raw);
  return { volume: roundTo(cleanNumber(volume, 0, 1, fallback.volume), 3), muted: cleanBoolean(muted, fallback.muted) };
}

const SOURCE_KEY = /^(?:media:[\w-]{1,80}|input:(?:cast|device|ndi):.{1,400}|web:https?:\/\/.{1,500}|music)$/s;

/** Each against the level that its source has by itself. */
export function cleanSources(raw: unknown): Record<string, SoundBus> {
  const levels = Object.entries(partOf(raw)).slice(0, 500);
  return Object.fromEntries(
    levels.filter(([key]) => SOURCE_KEY.test(key)).map(([key, level]) => [key, cleanBus(level, defaultSource(key))]),
  );
}

/** Contents that can sound. */
type Sounding =
  | { kind: 'video'; mediaUrl: string }
  | { kind: 'live'; source: 'device' | 'ndi' | 'cast'; id: string }
  | { kind: 'web'; url: string };

/** The name under which the mix knows a content; null when it makes no sound. */
export function sourceKeyOf(content: LayerContent | Sounding): string | null {
  switch (content.kind) {
    case 'video': {
      const id = mediaIdOf(content.mediaUrl);
      return id && `media:${id}`;
    }
    case 'live':
      return `input:${content.source}:${content.id}`;
    case 'web':
      return `web:${content.url}`;
    default:
      return null;
  }
}

export const sourceLevel = (sources: SoundMix['sources'], key: string): SoundBus => sources[key] ?? defaultSource(key);

/** The microphone of a camera in the room would feed back: it sounds only when it is wanted. */
const defaultSource = (key: string): SoundBus => ({ volume: 1, muted: key.startsWith('input:device:') });

export function programGain({ master, program, sources }: SoundMix, key: string | null): number {
  const source = key === null ? DEFAULT_BUS : sourceLevel(sources, key);
  if (master.muted || program.muted || source.muted) return 0;
  return roundTo(source.volume * program.volume * master.volume, 3);
}

export const previewGain = ({ preview }: SoundMix): number => (preview.muted ? 0 : preview.volume);
