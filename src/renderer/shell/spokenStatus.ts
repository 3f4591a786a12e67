import type { Translator } from '../../i18n/translator.ts';
import type { LayerContent } from '../../shared/show/layers.ts';
import type { ShowPosition } from '../../shared/show/showState.ts';
import { excerpt } from '../kit/speech/describe.ts';

/** What is live now, in words; null when it is the same slide as before, however it may have been edited. */
export function liveNews(before: ShowPosition | null, now: ShowPosition | null, t: Translator): string | null {
  if (slideOf(before) === slideOf(now)) return null;
  return now ? liveText(now, t) : t('announce.nothingLive');
}

const slideOf = (live: ShowPosition | null): string => (live ? `${live.serviceItemId ?? live.item.title}#${live.index}` : '');

/** "Live: Morning hymn, Verse 2, 2 of 5. Sing to the morning light" */
function liveText({ item: { title, slides }, index }: ShowPosition, t: Translator): string {
  const { label, text: words } = slides[index] ?? { label: '', text: '' };
  let text = label && label !== title ? t('announce.liveSlide', { title, slide: label }) : t('announce.live', { title });
  if (slides.length > 1) text = t('announce.position', { text, n: index + 1, count: slides.length });
  return words.trim() ? t('announce.withWords', { text, words: excerpt(words) }) : text;
}

/** Black and the logo take each other's place on one layer. */
export function logoNews(before: Pick<LayerContent, 'kind'> | null, now: typeof before, t: Translator): string | null {
  if (before?.kind === now?.kind) return null;
  if (now?.kind === 'color') return t('announce.blackOn');
  if (now?.kind === 'slide') return t('announce.logoOn');
  return t(before?.kind === 'color' ? 'announce.blackOff' : 'announce.logoOff');
}
