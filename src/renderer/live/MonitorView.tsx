/*
 * Puts a `ScreenPicture`, which is drawn outside of React, into a frame that React owns. React
 * gives the frame no children, so it leaves the element in it alone.
 */
import { useLayoutEffect, useRef } from 'react';
import type { LayerState } from '../../shared/show/layers.ts';
import { ScreenPicture } from '../outputs/drawing/ScreenPicture.ts';
import { layerWords } from '../shell/layerWords.ts';
import { useT } from '../shell/useT.ts';
import styles from './MonitorView.module.css';

/** Layers as the screens show them. A screen reader hears the label and the words on them. */
export function MonitorView({ layers, label }: { layers: LayerState; label: string }) {
  const t = useT();
  const frame = useRef<HTMLDivElement>(null);
  const picture = useRef<ScreenPicture>(null);
  const words = layerWords(layers);

  useLayoutEffect(() => {
    picture.current = new ScreenPicture();
    frame.current?.replaceChildren(picture.current.element);
  }, []);
  // Must stand after the effect above: effects run in their order, and the picture has to exist
  // before its first drawing. Later it runs only for another `layers` object.
  useLayoutEffect(() => picture.current?.draw(layers, { width: 16, height: 9 }), [layers]);

  return (
    <div ref={frame} className={styles.monitor} role="img" aria-label={words ? t('slideCanvas.withWords', { label, words }) : label} />
  );
}
