import { attr, child, children, path, type XmlNode } from '../xml.ts';
import type { PptxPackage } from './PptxPackage.ts';
import { type ListStyle, readListStyle } from './textProps.ts';
import { DEFAULT_CLR_MAP, readClrMap, readTheme, type ThemeInfo } from './theme.ts';

/** A place that a master and its layouts prepare and a slide fills. */
export interface Placeholder {
  /** `title`, `body`, `pic`; null is any content. */
  type: string | null;
  /** Which of several on a layout. */
  idx: string | null;
  node: XmlNode;
}

/** A slide, a layout, a master or a page of notes. */
export interface LoadedPart {
  path: string;
  root: XmlNode;
  spTree: XmlNode | null;
  placeholders: Placeholder[];
}

export interface MasterInfo {
  part: LoadedPart;
  theme: ThemeInfo;
  /** The theme's pictures are named from there. */
  themePath: string | null;
  clrMap: ReadonlyMap<string, string>;
  styles: { title: ListStyle; body: ListStyle; other: ListStyle };
}

/** Null when there is no such part. */
export function loadPart(pkg: PptxPackage, partPath: string): LoadedPart | null {
  const root = pkg.xml(partPath);
  const spTree = path(root, 'p:cSld', 'p:spTree');
  return root && { path: partPath, root, spTree, placeholders: placeholdersIn(spTree) };
}

/** The part that another one names by its kind; null when it names none, or one that is not in the file. */
export function loadRelated(pkg: PptxPackage, partPath: string, kind: string): LoadedPart | null {
  const rel = pkg.relOfType(partPath, kind);
  return rel && !rel.external ? loadPart(pkg, rel.target) : null;
}

const placeholdersIn = (tree: XmlNode | null): Placeholder[] =>
  children(tree).flatMap((node) => (node.name === 'p:grpSp' ? placeholdersIn(node) : (placeholderOf(node) ?? [])));

export function placeholderOf(node: XmlNode): Placeholder | null {
  const ph = path(nonVisual(node), 'p:nvPr', 'p:ph');
  return ph && { type: attr(ph, 'type'), idx: attr(ph, 'idx'), node };
}

/** What is said of a shape beside its looks: whether it is hidden, a placeholder, a film. */
export const nonVisual = (node: XmlNode): XmlNode | null => children(node).find(({ name }) => name.startsWith('p:nv')) ?? null;

export function loadMaster(pkg: PptxPackage, part: LoadedPart): MasterInfo {
  const theme = pkg.relOfType(part.path, 'theme');
  const themePath = theme && !theme.external ? theme.target : null;
  const styles = child(part.root, 'p:txStyles');
  return {
    part,
    theme: readTheme(themePath === null ? null : pkg.xml(themePath)),
    themePath,
    clrMap: readClrMap(child(part.root, 'p:clrMap')) ?? DEFAULT_CLR_MAP,
    styles: {
      title: readListStyle(child(styles, 'p:titleStyle')),
      body: readListStyle(child(styles, 'p:bodyStyle')),
      other: readListStyle(child(styles, 'p:otherStyle')),
    },
  };
}
