import { templateSlide } from '../../shared/library/templateSlide.ts';
import type { TemplateContent } from '../../shared/library/templates.ts';
import type { Theme, ThemeDef } from '../../shared/library/themes.ts';
import type { LayerContent, LayerState } from '../../shared/show/layers.ts';
import { textSlide, translatedSlide, withGraphic } from '../../shared/show/textSlides.ts';
import { backgroundContent, type PresentFiles } from './mediaContents.ts';

/** A theme whose files have been looked up, once for all slides of an item. */
export interface Look {
  themeId: string;
  def: ThemeDef;
  background: LayerContent | null;
  graphicUrl: string | null;
}

export function lookOf({ id, def }: Theme, files: PresentFiles): Look {
  const graphic = files(def.graphic?.mediaId);
  return {
    themeId: id,
    def,
    background: backgroundContent(def.background, files),
    graphicUrl: graphic?.kind === 'image' ? graphic.url : null,
  };
}

/** What the fields of a template are filled with. */
export type FieldWords = Partial<TemplateContent> & Pick<TemplateContent, 'body'>;

/** A slide of words. */
export function wordLayers(
  look: Look,
  { text, translation }: { text: string; translation?: string | undefined },
  footer: string | null,
  fields: FieldWords,
): Partial<LayerState> {
  const { themeId, def, background, graphicUrl } = look;
  const plain = () => (translation ? translatedSlide(def, text, translation, footer) : textSlide(def, text, footer));
  const drawn = def.layout ? templateSlide(def, { heading: null, label: null, sublabel: null, ...fields }, themeId) : plain();
  const slide = { kind: 'slide', slide: withGraphic(drawn, graphicUrl) } as const;
  return def.layout && isSeeThrough(def) ? { slide } : { background, media: null, slide };
}

/** A band with nothing around it goes over whatever is live. */
const isSeeThrough = ({ background }: ThemeDef): boolean => background.kind === 'color' && /^#[\da-f]{6}00$/i.test(background.color);
