/*
 * Turns any content of a layer into one short line for its row, in the operator's language except
 * for a colour, which is given as its code.
 */
import type { Translator } from '../../../../i18n/translator.ts';
import { cleanLine } from '../../../../shared/library/cleaning.ts';
import type { LayerContent } from '../../../../shared/show/layers.ts';

const LONGEST_QUOTE = 80;

/** What a layer holds, on one line. */
export function summary(content: LayerContent, t: Translator): string {
  // There is no default: a new kind of content without a case fails to compile, because the
  // function must return a string.
  switch (content.kind) {
    case 'slide':
      return t('layers.slide');
    case 'web':
      return t('layers.web', { url: content.url });
    case 'live':
      return t(content.source === 'ndi' ? 'layers.liveNdi' : 'layers.liveCast', { name: content.name });
    case 'message':
      return t('layers.message', { text: content.text });
    case 'clock':
      return t('layers.clock');
    case 'countdown':
      // An empty label counts as none and gives the plain wording.
      return content.label ? t('layers.countdownLabelled', { label: content.label }) : t('layers.countdown');
    case 'color':
      return content.color;
    case 'image':
      return t('layers.image', { name: content.name });
    case 'video':
      return t(content.loop ? 'layers.videoLooping' : 'layers.video', { name: content.name });
    // The operator's text may have several lines, so it is cleaned first, with LONGEST_QUOTE as
    // the limit.
    case 'text':
      return t('layers.quoted', { text: cleanLine(content.text, LONGEST_QUOTE) });
  }
}
