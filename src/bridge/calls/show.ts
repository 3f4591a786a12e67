import type { CountdownControl } from '../../shared/show/countdown.ts';
import type { MessageContent } from '../../shared/show/messages.ts';
import type { PicturePlacement } from '../../shared/show/picturePlacement.ts';
import type { ShowTarget } from '../../shared/show/showTarget.ts';

/** An `index` is that of a slide, from 0. Each answers when the change is on the screens. */
export interface ShowCalls {
  'show.preview'(target: ShowTarget, index?: number): void;
  'show.selectPreview'(index: number): void;
  /**
   * Places the picture in Preview, and on the screens when it goes live. Null puts it back. With the `pictureIdOf` what is meant, nothing
   * happens when Preview shows another one by then.
   */
  'show.stagePicture'(placement: PicturePlacement | null, pictureId?: string): void;
  /** What is in Preview, when nothing else is meant. Preview then moves on in the service. */
  'show.goLive'(target?: ShowTarget, index?: number): void;
  /** Leaves Preview as it is. */
  'show.liveAt'(serviceItemId: string, index: number): void;
  'show.selectLive'(index: number): void;
  'show.next'(): void;
  'show.previous'(): void;
  /** Logo and black go off when they are on, and take each other's place. */
  'show.logo'(): void;
  'show.black'(): void;
  /** Empties the screens; sounds play on. */
  'show.clear'(): void;
  'show.message'(text: string, style?: MessageContent['style'], targets?: MessageContent['targets']): void;
  'show.clearMessage'(): void;
  'show.clock'(on: boolean): void;
  'show.resetServiceTimer'(): void;
  'show.stopAudio'(): void;
  /** `seconds` are for add and subtract: a minute when none are given. */
  'show.countdown'(control: CountdownControl, seconds?: number): void;
}
