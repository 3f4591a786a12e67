import { cleanElement, type SlideDoc, type SlideElement } from '../../../shared/library/slideDocs.ts';
import type { TextStyle } from '../../../shared/library/textStyles.ts';
import { DEFAULT_THEME_DEF } from '../../../shared/library/themes.ts';
import type { DrawnElement } from '../../../shared/show/drawnSlides.ts';
import { SLIDE_HEIGHT, SLIDE_WIDTH } from '../../../shared/show/slideCanvas.ts';
import type { BoxLimits } from '../../kit/canvasKeys.ts';
import { uid } from '../../kit/texts.ts';
import { libraryUrl } from '../../live/themeLayers.ts';

/** Elements may stand partly off the slide. */
export const LIMITS: BoxLimits = { width: SLIDE_WIDTH, height: SLIDE_HEIGHT, minW: 10, minH: 4, contain: false };

/** Of a text box that has just been added. */
export const TEXT_STYLE: TextStyle = { ...DEFAULT_THEME_DEF.text, fontSize: 80, shadow: null };

export const blankSlide = (): SlideDoc => ({ id: uid(), elements: [], background: null, notes: '', videoMediaId: null });

/** With the addresses of their pictures, as they are drawn. */
export const renderElements = (elements: readonly SlideElement[]): DrawnElement[] =>
  elements.map((element) => {
    if (element.type !== 'image') return element;
    const { mediaId, ...image } = element;
    return { ...image, mediaUrl: libraryUrl(mediaId) };
  });

/** While a number is being typed the slide shows what the library would keep of it: a corner with a radius below 0 cannot be drawn. */
export const heldToBounds = (element: SlideElement): SlideElement => cleanElement(element, uid) ?? element;
