/*
 * Wraps colours, pictures and live sources in one common shape, so that a lane can add, update and
 * remove them alike. Only el is required: a colour or a picture has no sound to follow and nothing
 * to stop.
 */
import { pageAddress } from '../../../bridge/pageAddress.ts';
import { cssPlacement } from '../../../shared/outputs/placePicture.ts';
import type { ImageContent, OutputContent } from '../../../shared/show/layers.ts';
import type { LiveView } from '../../drawing/LiveView.ts';

/** What stands on a lane. */
export interface LaneView {
  readonly el: HTMLElement;
  /** The same content with another sound or in another place. */
  follow?(content: OutputContent): void;
  /** It is no longer seen. */
  stop?(): void;
}

export function colourView(color: string): LaneView {
  const el = document.createElement('div');
  el.style.background = color;
  return { el };
}

/** Ends when the picture can be drawn. */
export function pictureView({ mediaUrl, fit, transform }: ImageContent): { view: LaneView; decoded: Promise<void> } {
  const picture = new Image();
  picture.crossOrigin = 'anonymous';
  picture.alt = '';
  picture.src = pageAddress(mediaUrl);
  // Rejects when the picture cannot be loaded or decoded; whoever takes the promise has to handle
  // that.
  const decoded = picture.decode();
  if (!transform) {
    picture.style.objectFit = fit;
    return { view: { el: picture }, decoded };
  }
  const placement = cssPlacement(transform);
  // The slide holds the frame and the frame holds the picture; the outer element is what the lane
  // adds and fades.
  const [frame, slide, el] = [document.createElement('div'), document.createElement('div'), document.createElement('div')];
  frame.className = 'frame';
  slide.className = 'slide';
  Object.assign(frame.style, placement.frame);
  Object.assign(picture.style, placement.picture);
  frame.append(picture);
  slide.append(frame);
  el.append(slide);
  return { view: { el }, decoded };
}

/**
 * stop is later called on this new object, not on the LiveView it came from.
 */
export const liveView = ({ el, stop }: LiveView): LaneView => ({
  el,
  follow({ audible = false, gain = 1 }) {
    // Other elements have no volume to set.
    if (!(el instanceof HTMLVideoElement)) return;
    // Missing settings mean silence: audible is false unless given, while gain is full.
    el.muted = !audible || gain === 0;
    el.volume = gain;
  },
  stop,
});
