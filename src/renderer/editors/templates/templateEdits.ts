/*
 * Makes changed copies of a template and leaves the one passed in as it was, which the undo
 * history relies on to keep its earlier steps. The functions build on each other: styles go
 * through `withField`, and fields and panel through `withLayout`, which carries over the rest of
 * the theme.
 */
import { DEFAULT_LAYOUTS } from '../../../shared/library/templateLayouts.ts';
import type {
  FieldStyle,
  TemplateBox,
  TemplateField,
  TemplateFieldName,
  TemplateLayout,
  TemplatePanel,
} from '../../../shared/library/templates.ts';
import type { TemplateDef } from '../../../shared/library/themes.ts';
import { CANVAS } from '../../../shared/outputs/placePicture.ts';
import { withPicture } from '../looks/withPicture.ts';
import type { PLACES } from './lowerThird.ts';

/** What can be chosen on the canvas: the band itself, or one of its fields. */
export type Part = 'panel' | TemplateFieldName;

/** From the edges of the slide to a band that is put there. */
const MARGINS = { side: 96, top: 64, bottom: 70 };

/**
 * Merges one level deep: a `panel` or `fields` given here replaces the old one whole.
 */
export const withLayout = (template: TemplateDef, changes: Partial<TemplateLayout>): TemplateDef => ({
  ...template,
  layout: { ...template.layout, ...changes },
});

export const withPanel = (template: TemplateDef, changes: Partial<TemplatePanel>): TemplateDef =>
  withLayout(template, { panel: { ...template.layout.panel, ...changes } });

export function withField(template: TemplateDef, name: TemplateFieldName, changes: Partial<TemplateField>): TemplateDef {
  const { fields } = template.layout;
  const field = fields[name];
  // A field that the layout lacks is not created; the very same template comes back.
  return field ? withLayout(template, { fields: { ...fields, [name]: { ...field, ...changes } } }) : template;
}

export function withStyle(template: TemplateDef, name: TemplateFieldName, changes: Partial<FieldStyle>): TemplateDef {
  const style = template.layout.fields[name]?.style;
  return style ? withField(template, name, { style: { ...style, ...changes } }) : template;
}

export const withBox = (template: TemplateDef, part: Part, box: TemplateBox): TemplateDef =>
  part === 'panel' ? withLayout(template, { box }) : withField(template, part, { box });

/** The styles of the theme beneath it stay. */
export const withUsualLayout = (template: TemplateDef): TemplateDef =>
  withLayout(withPicture(template, null), DEFAULT_LAYOUTS[template.layout.kind]);

/**
 * The usual values are merged over the field; if the usual layout has no such field, the empty
 * object changes none of them.
 */
export const withUsualField = (template: TemplateDef, name: TemplateFieldName): TemplateDef =>
  withField(template, name, DEFAULT_LAYOUTS[template.layout.kind].fields[name] ?? {});

export function placed(box: TemplateBox, { across, down }: Pick<(typeof PLACES)[number], 'across' | 'down'>): TemplateBox {
  // With a canvas 1920 wide and a box 600 wide, left gives 96, center 660 and right 1920 - 96 -
  // 600 = 1224.
  const x = { left: MARGINS.side, center: Math.round((CANVAS.w - box.w) / 2), right: CANVAS.w - MARGINS.side - box.w }[across];
  return { ...box, x, y: down === 'top' ? MARGINS.top : CANVAS.h - MARGINS.bottom - box.h };
}
