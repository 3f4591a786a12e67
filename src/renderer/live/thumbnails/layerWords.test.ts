/*
 * One screen with four layers, given in another order than they are read, checks the order, the
 * joining and the trimming of the words at once.
 */
import { expect, test } from 'vitest';
import { NO_ANIMATION } from '../../../shared/library/slideDocs.ts';
import { DEFAULT_THEME_DEF } from '../../../shared/library/themes.ts';
import { layerWords } from './layerWords.ts';

test('a screen is read from its lowest layer to its highest, each slide as it is laid out', () => {
  const text = (words: string, x: number) => ({
    type: 'text' as const,
    id: words,
    text: words,
    box: { x, y: 100, w: 900, h: 200 },
    animation: NO_ANIMATION,
    style: DEFAULT_THEME_DEF.text,
  });
  // All three stand at y 100, so x decides: the one at 0 is read before "Second" at 960. The blank
  // one is trimmed to nothing and leaves no stray full stop.
  const elements = [text('Second', 960), text(' Amazing grace, \n how sweet the sound\n', 0), text(' ', 0)];
  const words = layerWords({
    lowerThird: { kind: 'text', text: 'Ada\n' },
    background: { kind: 'color', color: '#000000' },
    slide: { kind: 'slide', slide: { elements, transition: DEFAULT_THEME_DEF.transition } },
    logo: null,
  });
  expect(words).toBe('Amazing grace, / how sweet the sound. Second. Ada');
});
