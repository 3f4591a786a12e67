import type { TemplateBox } from '../../shared/library/templates.ts';

/** Where a picture lies in a box, in its middle: it covers the whole box, or all of it is inside. */
export function fitInto(picture: { width: number; height: number }, { x, y, w, h }: TemplateBox, fit: 'contain' | 'cover'): TemplateBox {
  const scales = [w / picture.width, h / picture.height];
  const scale = fit === 'cover' ? Math.max(...scales) : Math.min(...scales);
  const [width, height] = [picture.width * scale, picture.height * scale];
  return { x: x + (w - width) / 2, y: y + (h - height) / 2, w: width, h: height };
}
