import { failure } from '../../i18n/said.ts';
import { normaliseOutputTransforms, normaliseTransform, type PictureTransform } from '../outputs/pictureTransforms.ts';
import { cleanChoice, cleanLine, cleanNumber, cleanText, cleanWhole, partOf } from './cleaning.ts';
import type { MediaKind } from './mediaKinds.ts';

/** A file of the library, as pages know it. */
export interface MediaItem {
  id: string;
  kind: MediaKind;
  /** As the operator sees it; the file on disk has a name of its own. */
  fileName: string;
  sizeBytes: number;
  /** Pixels; null until the studio has measured the file, and for a sound. */
  width: number | null;
  height: number | null;
  durationMs: number | null;
  createdAt: string;
  url: string;
  thumbUrl: string | null;
  settings: MediaSettings;
  /** Its file is not in the media folder. */
  missing: boolean;
  /** Its file is on the way from the church's library. */
  downloading: boolean;
  /** A picture or film that this computer cannot decode. Another one may. */
  unshowable: boolean;
}

export interface MediaSettings {
  playMode: 'once' | 'stop' | 'loop';
  inMs: number;
  /** Null plays to the end. */
  outMs: number | null;
  fadeInMs: number;
  fadeOutMs: number;
  /** 0 to 1. */
  volume: number;
  fit: 'contain' | 'cover';
  transform: PictureTransform | null;
  /** By output id. */
  outputTransforms: Record<string, PictureTransform>;
}

/** For a picture or a video; sound is played once. */
export const DEFAULT_MEDIA_SETTINGS: MediaSettings = {
  playMode: 'loop',
  inMs: 0,
  outMs: null,
  fadeInMs: 0,
  fadeOutMs: 0,
  volume: 1,
  fit: 'contain',
  transform: null,
  outputTransforms: {},
};

/** How a film or a sound plays, without the place of its picture. */
export type PlaySettings = Omit<MediaSettings, 'fit' | 'transform' | 'outputTransforms'>;

export function playSettings({ fit: _fit, transform: _transform, outputTransforms: _places, ...play }: MediaSettings): PlaySettings {
  return play;
}

/** How long a film or a sound plays between its in and out points, in ms; null while nobody has measured its file. */
export function playLength(durationMs: number | null, { inMs, outMs }: Pick<PlaySettings, 'inMs' | 'outMs'>): number | null {
  return durationMs === null ? null : Math.max(0, Math.min(outMs ?? durationMs, durationMs) - inMs);
}

const LONGEST_FADE_MS = 30_000;

/** What is missing or cannot be played is as in the default settings. */
export function cleanMediaSettings(value: unknown): MediaSettings {
  const given = partOf(value);
  return {
    playMode: cleanChoice(given.playMode, ['once', 'stop'], 'loop'),
    inMs: wholeMs(given.inMs),
    outMs: wholeMs(given.outMs) || null,
    fadeInMs: Math.min(wholeMs(given.fadeInMs), LONGEST_FADE_MS),
    fadeOutMs: Math.min(wholeMs(given.fadeOutMs), LONGEST_FADE_MS),
    volume: cleanNumber(given.volume, 0, 1, 1),
    fit: cleanChoice(given.fit, ['cover'], 'contain'),
    transform: normaliseTransform(given.transform),
    outputTransforms: normaliseOutputTransforms(given.outputTransforms),
  };
}

/** Only what one service item sets otherwise than its file. */
export function cleanMediaOverrides(value: unknown): Partial<MediaSettings> {
  const given = partOf(value);
  return Object.fromEntries(Object.entries(cleanMediaSettings(given)).filter(([name]) => given[name] !== undefined));
}

const wholeMs = (value: unknown): number => cleanWhole(value, 0, Number.MAX_SAFE_INTEGER, 0);

/** What the studio has measured of a file. */
export interface MediaProbe extends Pick<MediaItem, 'width' | 'height' | 'durationMs'> {
  /** A PNG. */
  thumbnail: Uint8Array | null;
}

/** Of a picture or film that this computer cannot decode. */
export const NO_PICTURE: MediaProbe = { width: null, height: null, durationMs: null, thumbnail: null };

/** What is affected when files are deleted. */
export interface MediaUsage {
  /** Service items that show any of the files. */
  items: number;
  /** The titles of their services. */
  services: string[];
  /** How many of the files themes show, and presentations. */
  themes: number;
  presentations: number;
  /** One of the files is the logo. */
  logo: boolean;
}

const LARGEST_THUMBNAIL = 5_000_000;

export function cleanProbe(value: unknown): MediaProbe {
  const { width, height, durationMs, thumbnail } = partOf(value);
  const measured = (length: unknown) => wholeMs(length) || null;
  return {
    width: measured(width),
    height: measured(height),
    durationMs: measured(durationMs),
    thumbnail: thumbnail instanceof Uint8Array && thumbnail.length > 0 && thumbnail.length < LARGEST_THUMBNAIL ? thumbnail : null,
  };
}

/** The name that the operator gives a file; it keeps its ending, by which it is played. */
export function cleanMediaName(value: unknown, present: string): string {
  const name = cleanLine(cleanText(value, 200).replace(/[\\/:*?"<>|]+/g, ' '), 200);
  if (!name) throw failure('errors.nameNeeded');
  const [ending = ''] = /\.[a-z\d]{1,8}$/i.exec(present) ?? [];
  return name.toLowerCase().endsWith(ending.toLowerCase()) ? name : name + ending;
}
