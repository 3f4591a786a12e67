import { zip } from './zip.ts';

interface Deck {
  /** The shapes of each slide, in XML. */
  slides: string[];
  /** Those of the one layout and the one master. */
  layout?: string;
  master?: string;
  /** More parts, or others in place of these. */
  parts?: Record<string, string>;
}

/** A small PowerPoint file. Its slides are 13.333 inches wide, so that a point is two pixels of a screen. */
export function pptx({ slides, layout = '', master = '', parts = {} }: Deck): Buffer {
  const numbered = slides.map((shapes, i) => ({ n: i + 1, shapes }));
  return zip({
    '_rels/.rels': rels({ main: ['officeDocument', 'ppt/presentation.xml'] }),
    'ppt/presentation.xml': `<p:presentation><p:sldIdLst>${numbered.map(({ n }) => `<p:sldId r:id="s${n}"/>`).join('')}</p:sldIdLst>
      <p:sldSz cx="12192000" cy="6858000"/></p:presentation>`,
    'ppt/_rels/presentation.xml.rels': rels(Object.fromEntries(numbered.map(({ n }) => [`s${n}`, ['slide', `slides/slide${n}.xml`]]))),
    ...Object.fromEntries(
      numbered.flatMap(({ n, shapes }) => [
        [`ppt/slides/slide${n}.xml`, part('sld', shapes)],
        [`ppt/slides/_rels/slide${n}.xml.rels`, rels(SLIDE_RELS)],
      ]),
    ),
    'ppt/slideLayouts/layout.xml': part('sldLayout', layout),
    'ppt/slideLayouts/_rels/layout.xml.rels': rels({ master: ['slideMaster', '../slideMasters/master.xml'] }),
    'ppt/slideMasters/master.xml': part('sldMaster', master),
    'ppt/slideMasters/_rels/master.xml.rels': rels({ theme: ['theme', '../theme/theme.xml'] }),
    'ppt/theme/theme.xml': '<a:theme/>',
    ...parts,
  });
}

type Rels = Record<string, readonly string[]>;

/** What every slide needs beside its pictures. */
export const SLIDE_RELS: Rels = { layout: ['slideLayout', '../slideLayouts/layout.xml'] };

/** By id: the kind, the target, and "External" for what is not in the file. */
export const rels = (list: Rels): string =>
  `<Relationships>${Object.entries(list)
    .map(([id, [kind, target, mode]]) => `<Relationship Id="${id}" Type="urn:x/${kind}" Target="${target}" TargetMode="${mode}"/>`)
    .join('')}</Relationships>`;

/** `more` is what stands beside the shapes. */
export const part = (name: string, shapes: string, { bg = '', attrs = '', more = '' } = {}): string =>
  `<p:${name} ${attrs}><p:cSld>${bg}<p:spTree>${shapes}</p:spTree></p:cSld>${more}</p:${name}>`;

/** Where a shape stands, in inches: 144 pixels of a screen each. */
export const xfrm = (x: number, y: number, w: number, h: number, attrs = ''): string =>
  `<a:xfrm ${attrs}><a:off x="${inch(x)}" y="${inch(y)}"/><a:ext cx="${inch(w)}" cy="${inch(h)}"/></a:xfrm>`;

export const inch = (inches: number): number => inches * 914_400;

/** A shape; `ph` are the attributes of its placeholder. */
export const sp = (properties: string, { ph, text = '', style = '' }: { ph?: string; text?: string; style?: string } = {}): string =>
  `<p:sp><p:nvSpPr><p:cNvPr/><p:nvPr>${ph === undefined ? '' : `<p:ph ${ph}/>`}</p:nvPr></p:nvSpPr>
    <p:spPr>${properties}</p:spPr>${style}${text && `<p:txBody>${text}</p:txBody>`}</p:sp>`;

export const solid = (color: string): string => `<a:solidFill><a:srgbClr val="${color}"/></a:solidFill>`;
