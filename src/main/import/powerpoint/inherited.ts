import type { XmlNode } from '../xml.ts';
import { type LoadedPart, type Placeholder, placeholderOf } from './loadPart.ts';
import type { SlideContext } from './slideContext.ts';

/** A shape in the part that holds it. */
export interface Source {
  part: LoadedPart;
  node: XmlNode;
}

export interface Inherited {
  /** What a shape takes its properties from, the weakest first and itself last. */
  sources: Source[];
  /** Null for what is no placeholder of the slide. */
  family: string | null;
}

const SMALL_PRINT: ReadonlySet<string> = new Set(['dt', 'ftr', 'sldNum', 'hdr', 'sldImg']);

/** A placeholder of the slide stands and looks like that of its layout, which in turn is like that of the master. */
export function inherited({ slide, layout, master }: SlideContext, part: LoadedPart, node: XmlNode): Inherited {
  const itself = { part, node };
  const placeholder = part === slide ? placeholderOf(node) : null;
  if (!placeholder) return { sources: [itself], family: null };

  const onLayout = layout && matchLayout(layout, placeholder);
  const family = phFamily(placeholder.type ?? onLayout?.type ?? null);
  const onMaster = master.part.placeholders.find(({ type }) => phFamily(type) === family);
  const sources = [
    ...(onMaster ? [{ part: master.part, node: onMaster.node }] : []),
    ...(onLayout ? [{ part: layout, node: onLayout.node }] : []),
    itself,
  ];
  return { sources, family };
}

/** The placeholder of a layout that one of a slide fills. */
export function matchLayout({ placeholders }: LoadedPart, { idx, type }: Placeholder): Placeholder | null {
  return (
    placeholders.find((candidate) => idx !== null && candidate.idx === idx) ??
    placeholders.find((candidate) => (candidate.type ?? 'obj') === (type ?? 'obj')) ??
    placeholders.find((candidate) => phFamily(candidate.type) === phFamily(type)) ??
    null
  );
}

/** Placeholders of one family have the same text style. */
export function phFamily(type: string | null): string {
  if (type === 'title' || type === 'ctrTitle') return 'title';
  return type !== null && SMALL_PRINT.has(type) ? type : 'body';
}

/** What the strongest of the sources says that says anything. */
export function strongest<Found>(sources: readonly Source[], read: (source: Source) => Found | null): Found | null {
  for (const source of sources.toReversed()) {
    const found = read(source);
    if (found !== null) return found;
  }
  return null;
}
