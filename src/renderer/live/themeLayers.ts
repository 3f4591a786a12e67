import { mediaUrl } from '../../shared/library/mediaUrl.ts';
import { SAMPLE_CONTENT } from '../../shared/library/templateSamples.ts';
import { templateSlide } from '../../shared/library/templateSlide.ts';
import type { Background, Theme, ThemeDef } from '../../shared/library/themes.ts';
import type { LayerContent, LayerState } from '../../shared/show/layers.ts';
import { textSlide, withGraphic } from '../../shared/show/textSlides.ts';

const { label, sublabel, body } = SAMPLE_CONTENT.lyrics;
export const SAMPLE_LYRIC = body;
const SAMPLE_CREDIT = `${label} · ${sublabel}`;

/** For who knows a file by its id alone. */
export const libraryUrl = (mediaId: string): string => mediaUrl(mediaId, 'file');

/** What is shown in no theme, or in one that is gone, has the default one. */
export const themeFor = (themes: readonly Theme[], wanted: string | null): Theme | undefined =>
  themes.find(({ id }) => id === wanted) ?? themes.find(({ isDefault }) => isDefault) ?? themes[0];

export function backgroundLayer(background: Background): LayerContent {
  switch (background.kind) {
    case 'color':
      // A sample stands on nothing: what shines through would be black.
      return { kind: 'color', color: background.color.slice(0, 7) };
    case 'image': {
      const { mediaId, fit, transform } = background;
      return { kind: 'image', mediaUrl: libraryUrl(mediaId), name: 'background', fit, ...(transform && { transform }) };
    }
    case 'video':
      return { kind: 'video', mediaUrl: libraryUrl(background.mediaId), name: 'background', fit: 'cover', loop: background.loop };
  }
}

/** What a theme looks like with sample words in it. A template shows its band alone: it goes over whatever is there. */
export function themeLayers(def: ThemeDef, text = SAMPLE_LYRIC, credit = SAMPLE_CREDIT): Partial<LayerState> {
  const graphic = def.graphic ? libraryUrl(def.graphic.mediaId) : null;
  if (def.layout) {
    const slide = templateSlide(def, SAMPLE_CONTENT[def.layout.kind], 'preview');
    return { slide: { kind: 'slide', slide: withGraphic(slide, graphic) } };
  }
  const slide = textSlide(def, text, def.footer.show === 'none' ? null : credit);
  return { background: backgroundLayer(def.background), slide: { kind: 'slide', slide: withGraphic(slide, graphic) } };
}
