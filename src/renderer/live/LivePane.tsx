/*
 * Draws what is on the screens, with the controls that belong to it. The header reads the live
 * item and steps the show back and forth; the body puts the monitor on top and under it whatever
 * fits the layers and the item. Two sources are read side by side: the layers from `state`, and
 * the live position from `show`. They need not agree, as an item can be live while its layers are
 * empty. Clicks only send calls through `act`; what is drawn changes when the store does.
 */
import { COMMANDS } from '../../shared/app/commands.ts';
import { Icon } from '../kit/look/Icon.tsx';
import { Pane } from '../kit/Pane.tsx';
import { act, useStudio } from '../kit/studio.ts';
import { parts } from '../kit/texts.ts';
import { useT } from '../kit/useT.ts';
import { SongArrangement } from './arrangement/SongArrangement.tsx';
import { BrowserBar } from './browser/BrowserBar.tsx';
import styles from './LivePane.module.css';
import { MONITOR_WIDTH, MONITOR_WIDTH_LARGE, MonitorStage } from './MonitorStage.tsx';
import { MonitorView } from './monitors/MonitorView.tsx';
import { SlideGrid } from './SlideGrid.tsx';
import { SlideNotes } from './SlideNotes.tsx';
import { LiveCameraSound } from './sound/LiveCameraSound.tsx';
import { LiveSound } from './sound/LiveSound.tsx';
import { AdvanceIn } from './status/AdvanceIn.tsx';
import { CountdownControls } from './status/CountdownControls.tsx';
import { HeldTemplates } from './status/HeldTemplates.tsx';
import { LayerStrip } from './status/LayerStrip.tsx';
import { MonitorToggle } from './status/MonitorToggle.tsx';
import { NextScheduled } from './status/NextScheduled.tsx';
import { VideoControls } from './video/VideoControls.tsx';

/** What people see now; `large` where the layout is made around it. */
export function LivePane({ large }: { large: boolean }) {
  const t = useT();
  const item = useStudio(({ show }) => show?.live?.item);
  // Made null when there is no show yet, so that the one check against null below covers both
  // cases.
  const nextAdvanceAt = useStudio(({ show }) => show?.nextAdvanceAt ?? null);
  // Asks only whether the state is there, not for the state itself: this pane need not be drawn
  // again for each change in it.
  const ready = useStudio(({ state }) => state !== null);
  // Comes after the last hook, as React wants the same hooks in each drawing.
  if (!ready) return null;

  return (
    <Pane label={t('live.label')}>
      <header>
        <span className={item ? `dot runs ${styles.onAir}` : 'dot'} />
        <h2>{t('live.label')}</h2>
        <span className="what cut" data-i18n-skip={item && true}>
          {item ? parts(item.title, item.subtitle) : t('live.nothingLive')}
        </span>
        {nextAdvanceAt !== null && <AdvanceIn at={nextAdvanceAt} />}
        <NextScheduled />
        <MonitorToggle />
        <button
          type="button"
          className={`button ${styles.step}`}
          disabled={!item}
          aria-label={t('live.previous')}
          title={t('live.previousHint', { key: COMMANDS.previous.keys[0] })}
          onClick={() => act(() => orv.show.previous())}
        >
          <Icon name="prev" />
        </button>
        <button
          type="button"
          className={`button ${styles.step}`}
          aria-label={t('live.next')}
          title={t('live.nextHint', { key: COMMANDS.next.keys[0] })}
          onClick={() => act(() => orv.show.next())}
        >
          <Icon name="next" />
        </button>
      </header>
      <LiveBody large={large} />
    </Pane>
  );
}

/** What is always there comes first: nothing that goes live moves it away from under the pointer. */
function LiveBody({ large }: { large: boolean }) {
  // Undefined until the state is there; the controls that need layers are left out until then.
  const layers = useStudio(({ state }) => state?.layers);
  const position = useStudio(({ show }) => show?.live);
  // With nothing live, `item` is undefined and `index` 0. The slides are then an empty list, the
  // notes an empty text, and no grid is drawn.
  const { item, index = 0 } = position ?? {};
  const slides = item?.slides ?? [];
  // One layer with content is enough for the frame 'onAir'. It goes by the layers and not by the
  // position: a live item whose layers are all empty gets 'offAir'.
  const shows = Object.values(layers ?? {}).some(Boolean);
  return (
    <MonitorStage
      frame={shows ? 'onAir' : 'offAir'}
      position={position}
      width={large ? MONITOR_WIDTH_LARGE : MONITOR_WIDTH}
      monitor={<LiveMonitor />}
      strip={<LayerStrip />}
    >
      {layers && <LiveSound layers={layers} />}
      {layers && <LiveCameraSound layers={layers} />}
      {layers && <VideoControls layers={layers} />}
      <BrowserBar />
      {item && <CountdownControls item={item} />}
      <HeldTemplates />
      <SlideNotes notes={slides[index]?.notes ?? ''} />
      {item && <SongArrangement item={item.item} />}
      {slides.length > 1 && (
        <SlideGrid
          live
          slides={slides}
          selected={index}
          size={large ? 'md' : 'sm'}
          onSelect={(chosen) => act(() => orv.show.selectLive(chosen))}
        />
      )}
    </MonitorStage>
  );
}

/**
 * Reads the layers by itself, so that a change in the starts or transports draws the monitor again
 * and not the controls beside it.
 */
function LiveMonitor() {
  const t = useT();
  const layers = useStudio(({ state }) => state?.layers);
  const starts = useStudio(({ state }) => state?.layerStarts);
  const transports = useStudio(({ state }) => state?.layerTransport);
  if (!layers) return null;
  // Clocks and countdowns change with time though the layers stay the same. Only `props` and
  // `slide` are looked at for them: a countdown in `slide` gives true, a picture there with
  // `props` empty gives false.
  const ticking = [layers.props, layers.slide].some((content) => content?.kind === 'clock' || content?.kind === 'countdown');
  return <MonitorView layers={layers} starts={starts} transports={transports} ticking={ticking} label={t('live.output')} browse />;
}
