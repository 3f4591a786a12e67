import type { PictureTransform } from '../outputs/pictureTransforms.ts';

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
