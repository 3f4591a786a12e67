import { useContext, useMemo } from 'react';
import type { StateSnapshot } from '../../../bridge/state.ts';
import type { LayerState, VideoTransport } from '../../../shared/show/layers.ts';
import { useStudio } from '../../kit/studio.ts';
import { SlideCanvas } from '../thumbnails/SlideCanvas.tsx';
import { MonitorListen } from './listening.ts';
import { MonitorVideo } from './MonitorVideo.tsx';
import styles from './MonitorView.module.css';
import { type MonitorPlane, monitorPlanes, planeKey } from './monitorPlanes.ts';

interface MonitorViewProps {
  layers: Partial<LayerState>;
  /** When the contents went live; without them, videos play on their own. */
  starts?: StateSnapshot['layerStarts'] | undefined;
  transports?: StateSnapshot['layerTransport'] | undefined;
  label: string;
  /** A clock or countdown runs on it. */
  ticking?: boolean;
}

/** Layers as the screens show them: videos play behind a still picture of the others, or all is one still picture. */
export function MonitorView({ layers, starts, transports, label, ticking = false }: MonitorViewProps) {
  const plays = useStudio(({ state }) => state?.settings['workspace.monitorVideo'] ?? true);
  const isHeard = (useContext(MonitorListen)?.gain ?? 0) > 0;
  const moving = useMemo(() => (plays || isHeard ? monitorPlanes(layers) : null), [plays, isHeard, layers]);

  return (
    <div className={styles.monitor}>
      <div aria-hidden="true">
        {moving?.planes.map((plane) => (
          <Plane
            key={`${plane.layer} ${planeKey(plane.content)}`}
            {...plane}
            startedAt={starts?.[plane.layer]}
            transport={transports?.[plane.layer]}
          />
        ))}
      </div>
      <div className={styles.plane}>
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
}

/** Cameras and web pages are shown by their still picture. */
function Plane({ layer, content, startedAt, transport }: PlaneProps) {
  if (content.kind === 'video') return <MonitorVideo layer={layer} content={content} startedAt={startedAt} transport={transport} />;
  return (
    <div className={styles.plane}>
      <SlideCanvas layers={{ [layer]: content }} transparent />
    </div>
  );
}
