import type { LayerContent, LayerState } from '../../../shared/show/layers.ts';

/** One of the two lowest layers, which stand alone when something moves in them. */
export interface MonitorPlane {
  layer: 'background' | 'media';
  content: LayerContent;
}

/** Null when nothing moves: one still picture is enough then. */
export function monitorPlanes({ background, media, ...top }: Partial<LayerState>): {
  planes: MonitorPlane[];
  top: Partial<LayerState>;
} | null {
  const planes: MonitorPlane[] = [];
  if (background) planes.push({ layer: 'background', content: background });
  if (media) planes.push({ layer: 'media', content: media });
  return planes.some(({ content }) => isMoving(content)) ? { planes, top } : null;
}

const isMoving = ({ kind }: LayerContent): boolean => kind === 'video' || kind === 'live' || kind === 'web';

/** A player goes on while this stays the same, whatever else changes of its content. */
export function planeKey(content: LayerContent): string {
  switch (content.kind) {
    case 'video':
      return `v:${content.mediaUrl}`;
    case 'live':
      return `l:${content.source}:${content.id}`;
    case 'web':
      return `w:${content.url}`;
    default:
      return content.kind;
  }
}
