import { memo, useEffect, useRef, useState } from 'react';
import type { Translator } from '../../../i18n/translator.ts';
import { LAYER_IDS, type LayerState } from '../../../shared/show/layers.ts';
import { DrawingTurns } from '../../drawing/DrawingTurns.ts';
import { IN_THUMBNAILS, ON_SCREENS } from '../../drawing/drawWords.ts';
import { useT } from '../../kit/useT.ts';
import { drawContent } from './drawContent.ts';
import { layerWords } from './layerWords.ts';
import styles from './SlideCanvas.module.css';
import { useTick } from './useTick.ts';

/** In pixels of the display. */
const NARROWEST = 32;

const turns = new DrawingTurns();

interface SlideCanvasProps {
  layers: Partial<LayerState>;
  /** Shows the time and is drawn each second. */
  ticking?: boolean;
  /** For screen readers, which do not see it otherwise. */
  label?: string | undefined;
  /** Over other pictures, instead of on black. */
  transparent?: boolean;
  /** Shows words as large as the screens do, and does not wait for the small pictures of a grid. */
  monitor?: boolean;
  /** The layers whose words a screen reader is told, when it shows only some of them. */
  wordsOf?: Partial<LayerState>;
}

/** Layers as a still picture, as wide as its place. */
export const SlideCanvas = memo(function SlideCanvas({
  layers,
  ticking = false,
  label,
  transparent = false,
  monitor = false,
  wordsOf = layers,
}: SlideCanvasProps) {
  const t = useT();
  const canvas = useRef<HTMLCanvasElement>(null);
  const width = useWidth(canvas);
  const tick = useTick(ticking);
  const losses = useLosses(canvas);
  const shown = JSON.stringify(layers);

  // biome-ignore lint/correctness/useExhaustiveDependencies: layers that are equal, though another object, are not drawn again
  useEffect(() => {
    if (!canvas.current || width === null) return;
    const life = new AbortController();
    void draw(canvas.current, { layers, transparent, monitor, width, t }, life.signal);
    return () => life.abort();
  }, [shown, transparent, monitor, width, t, tick, losses]);

  const words = label ? layerWords(wordsOf) : '';
  return (
    <canvas
      ref={canvas}
      className={`${styles.canvas} ${transparent ? '' : styles.ground}`}
      {...(label ? { role: 'img', 'aria-label': words ? t('slideCanvas.withWords', { label, words }) : label } : { 'aria-hidden': true })}
    />
  );
});

interface Drawn extends Required<Pick<SlideCanvasProps, 'layers' | 'transparent' | 'monitor'>> {
  width: number;
  t: Translator;
}

/** What is there stays until the next picture is whole. */
async function draw(canvas: HTMLCanvasElement, { layers, transparent, monitor, width, t }: Drawn, signal: AbortSignal): Promise<void> {
  const contents = await Promise.all(
    LAYER_IDS.map((id) => {
      const content = layers[id];
      return content && drawContent(content, id, monitor ? ON_SCREENS : IN_THUMBNAILS, t);
    }),
  );
  const paint = () => {
    const pen = canvas.getContext('2d');
    if (!pen || signal.aborted) return;
    const height = Math.round((width * 9) / 16);
    // To set a size takes new memory, even when it is the same.
    if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
    pen.reset();
    if (!transparent) pen.fillRect(0, 0, width, height);
    for (const drawOn of contents) {
      pen.save();
      drawOn?.(pen, width, height);
      pen.restore();
    }
  };
  if (monitor) paint();
  else await turns.take(paint);
}

/** How often the picture was lost, as when the graphics process of the browser ends, and the canvas is ready for another. */
function useLosses(canvas: React.RefObject<HTMLCanvasElement | null>): number {
  const [losses, setLosses] = useState(0);
  useEffect(() => {
    const life = new AbortController();
    canvas.current?.addEventListener('contextrestored', () => setLosses((before) => before + 1), { signal: life.signal });
    return () => life.abort();
  }, [canvas]);
  return losses;
}

/** In pixels of the display; null until it is seen. */
function useWidth(canvas: React.RefObject<HTMLCanvasElement | null>): number | null {
  const [width, setWidth] = useState<number | null>(null);
  useEffect(() => {
    const watch = new ResizeObserver(([entry]) => {
      const [box] = entry?.devicePixelContentBoxSize ?? [];
      if (box) setWidth(Math.max(NARROWEST, Math.round(box.inlineSize)));
    });
    if (canvas.current) watch.observe(canvas.current, { box: 'device-pixel-content-box' });
    return () => watch.disconnect();
  }, [canvas]);
  return width;
}
