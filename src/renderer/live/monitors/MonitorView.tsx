/*
 * Shows a set of layers as one monitor picture. When something may move and does, `monitorPlanes`
 * splits off the two lowest layers; each becomes a `Plane` of its own, and a transparent
 * `SlideCanvas` after them draws the rest. Otherwise that canvas draws all the layers as a single
 * still picture.
 */
import { useContext, useMemo } from 'react';
import type { StateSnapshot } from '../../../bridge/state.ts';
import type { LayerState, VideoTransport } from '../../../shared/show/layers.ts';
import { useStudio } from '../../kit/studio.ts';
import { SlideCanvas } from '../thumbnails/SlideCanvas.tsx';
import { MonitorLive } from './MonitorLive.tsx';
import { MonitorVideo } from './MonitorVideo.tsx';
import styles from './MonitorView.module.css';
import { type MonitorPlane, monitorPlanes, planeKey } from './monitorPlanes.ts';
import { MonitorListen } from './monitorSound.ts';
import { WebSurface } from './WebSurface.tsx';

interface MonitorViewProps {
  layers: Partial<LayerState>;
  /** When the contents went live; without them, videos play on their own. */
  starts?: StateSnapshot['layerStarts'] | undefined;
  transports?: StateSnapshot['layerTransport'] | undefined;
  label: string;
  /** A clock or countdown runs on it. */
  ticking?: boolean;
  /** The operator uses the web page on it. */
  browse?: boolean;
}

/** Layers as the screens show them: videos play behind a still picture of the others, or all is one still picture. */
export function MonitorView({ layers, starts, transports, label, ticking = false, browse = false }: MonitorViewProps) {
  // Counts as on until the state is there, and also while the setting has no value.
  const plays = useStudio(({ state }) => state?.settings['workspace.monitorVideo'] ?? true);
  const isHeard = (useContext(MonitorListen)?.gain ?? 0) > 0;
  const isUsed = browse && layers.media?.kind === 'web';
  // Listening or using the page overrules the setting, because both need the running source: with
  // the setting off, a gain of 0.5 still brings the planes up.
  const moves = plays || isHeard || isUsed;
  // Null either because nothing may move or because nothing does. In both cases the canvas below
  // falls back to the full `layers` and is no longer transparent.
  const moving = useMemo(() => (moves ? monitorPlanes(layers) : null), [moves, layers]);

  // The key of a plane joins its layer and `planeKey`. A video that only gets another volume
  // therefore keeps its element and plays on, while another file mounts a new one.
  return (
    <div className={styles.monitor}>
      {moving?.planes.map((plane) => (
        <Plane
          key={`${plane.layer} ${planeKey(plane.content)}`}
          {...plane}
          startedAt={starts?.[plane.layer]}
          transport={transports?.[plane.layer]}
          isUsed={isUsed && plane.layer === 'media'}
        />
      ))}
      <div className={`${styles.plane} ${isUsed ? styles.above : ''}`}>
        <SlideCanvas
          monitor
          layers={moving?.top ?? layers}
          wordsOf={layers}
          transparent={moving !== null}
          ticking={ticking}
          label={label}
        />
      </div>
    </div>
  );
}

interface PlaneProps extends MonitorPlane {
  startedAt: number | undefined;
  transport: VideoTransport | undefined;
  isUsed: boolean;
}

function Plane({ layer, content, startedAt, transport, isUsed }: PlaneProps) {
  // Drawn from this one layer alone. It fills the place of a live source or web page until that
  // has a picture.
  const still = (
    <div className={styles.plane}>
      <SlideCanvas layers={{ [layer]: content }} transparent />
    </div>
  );
  switch (content.kind) {
    case 'video':
      return (
        <div aria-hidden="true">
          <MonitorVideo layer={layer} content={content} startedAt={startedAt} transport={transport} />
        </div>
      );
    case 'live':
      return <MonitorLive content={content} still={still} />;
    case 'web':
      return <WebSurface content={content} still={still} interactive={isUsed} />;
    // Content that does not move gets here too, such as a slide in the background beneath a video:
    // both layers are split off as soon as one of them moves.
    default:
      return still;
  }
}
