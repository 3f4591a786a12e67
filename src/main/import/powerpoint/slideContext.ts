import type { PlainKey } from '../../../i18n/keys.ts';
import type { SlideElement } from '../../../shared/library/slideDocs.ts';
import type { Background } from '../../../shared/library/themes.ts';
import type { TextContext } from './buildText.ts';
import type { LoadedPart, MasterInfo } from './loadPart.ts';
import type { MediaStore } from './MediaStore.ts';
import type { PptxPackage } from './PptxPackage.ts';
import type { SlidePlace } from './placing.ts';
import type { ListStyle } from './textProps.ts';

/** What the slides of one presentation share. */
export interface DeckContext extends SlidePlace {
  pkg: PptxPackage;
  media: MediaStore;
  /** Films play behind their slides; otherwise their first picture is shown. */
  keepVideo: boolean;
  defaultTextStyle: ListStyle;
}

/** What is known while one slide is built. */
export interface SlideContext {
  deck: DeckContext;
  slide: LoadedPart;
  layout: LoadedPart | null;
  master: MasterInfo;
  text: TextContext;
  /** The film of the slide, as soon as one is found. */
  videoMediaId: string | null;
  /** Tells the operator what is not as in PowerPoint. */
  warn(key: PlainKey): void;
}

type Unnamed<Element> = Element extends unknown ? Omit<Element, 'id' | 'animation'> : never;
export type DraftElement = Unnamed<SlideElement>;

/** A slide whose pictures and film are named by their keys. */
export interface DraftSlide {
  /** The lowest first. */
  elements: DraftElement[];
  background: Background;
  notes: string;
  videoMediaId: string | null;
}
