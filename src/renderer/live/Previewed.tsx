/*
 * Draws an item in Preview in one of three ways: the arrangement alone when it has no slide at the
 * index, the picture editor while its picture is placed, or else the monitor with its sounds and
 * controls. The layers of the slide are joined with the lower third that is being tried, and from
 * the result follows whether there is anything to hear. Loudness and device go down to the players
 * through `MonitorListen`. Choosing a slide changes Preview; activating it sends it live.
 */
import { useMemo, useRef } from 'react';
import { previewGain } from '../../shared/outputs/soundMix.ts';
import type { ImageContent, LayerState } from '../../shared/show/layers.ts';
import type { ShowPosition } from '../../shared/show/showState.ts';
import { act, type Studio, sendLive, useStudio } from '../kit/studio.ts';
import { useT } from '../kit/useT.ts';
import { SongArrangement } from './arrangement/SongArrangement.tsx';
import { MONITOR_WIDTH, MONITOR_WIDTH_FULL, MonitorStage } from './MonitorStage.tsx';
import { MonitorView } from './monitors/MonitorView.tsx';
import { MonitorListen } from './monitors/monitorSound.ts';
import { PreviewAudio } from './PreviewAudio.tsx';
import styles from './PreviewPane.module.css';
import { PictureEditor } from './placing/PictureEditor.tsx';
import { SlideGrid } from './SlideGrid.tsx';
import { SlideNotes } from './SlideNotes.tsx';
import { targetOf } from './showPreviewOn.ts';
import { PreviewListen } from './sound/PreviewListen.tsx';
import { useMix } from './sound/sound.ts';
import { usePreviewDevice } from './sound/usePreviewDevice.ts';
import { VideoControls } from './video/VideoControls.tsx';

interface PreviewedProps {
  position: ShowPosition;
  /** Its picture, if it is one, is being placed. */
  placing: boolean;
  /**
   * Called when the editor closes; the owner of `placing` has to set it to false then, as nothing
   * here does.
   */
  onPlaced: () => void;
}

/** The item in Preview, whose content is there. */
export function Previewed({ position, placing, onPlaced }: PreviewedProps) {
  const { item, index } = position;
  const t = useT();
  const pane = useRef<HTMLDivElement>(null);
  const { slides, audio } = item;
  // Undefined when the item has no slides; the layers are then undefined too.
  const slide = slides[index];
  const tried = useStudio(({ lowerThirdPreview }) => lowerThirdPreview);
  // Remains the same object until the slide or the tried lower third changes, so other drawings do
  // not hand down new layers.
  const layers = useMemo(() => slide && withLowerThird(slide.layers, tried), [slide, tried]);
  // True for a sound file of the item, or for a video or cast in one of its layers. A slide with
  // only a picture and no sound file gives false.
  const sounds = audio !== null || hasSound(layers);
  const device = usePreviewDevice(sounds);
  const loudness = previewGain(useMix());
  // Without the operator's headphones the browser would play it in the room.
  const [gain, sinkId] = device.connected ? [loudness, device.id] : [0, null];
  // A new object in each drawing would draw everything again that reads `MonitorListen`, even with
  // the same gain and device.
  const listen = useMemo(() => ({ gain, sinkId }), [gain, sinkId]);
  // Must come after the hooks above. A song without slides can still have its order changed here.
  if (!slide || !layers) return <SongArrangement item={item.item} />;

  // Shared by the editor and the monitor, so notes, order and slides stay at hand while a picture
  // is placed.
  const about = (
    <>
      <SlideNotes notes={slide.notes} />
      <SongArrangement item={item.item} />
      {slides.length > 1 && (
        <SlideGrid
          slides={slides}
          selected={index}
          onSelect={(chosen) => act(() => orv.show.selectPreview(chosen))}
          onActivate={(chosen) => sendLive(targetOf(position), chosen)}
        />
      )}
    </>
  );
  const picture = pictureOf(position);
  // `placing` alone is not enough: another slide may be chosen meanwhile that has no picture, and
  // then the monitor is drawn. The editor gets the slide's own layers, without the lower third
  // that is being tried.
  if (placing && picture)
    return (
      <div className={`scroll ${styles.placing}`}>
        <PictureEditor position={position} picture={picture} layers={slide.layers} onClose={onPlaced} />
        {about}
      </div>
    );

  // With one slide there is no grid below, so the monitor may take the full width; from two on it
  // leaves room for them.
  return (
    <MonitorListen value={listen}>
      <MonitorStage
        ref={pane}
        position={position}
        width={slides.length > 1 ? MONITOR_WIDTH : MONITOR_WIDTH_FULL}
        monitor={<MonitorView layers={layers} label={t('preview.slide')} />}
      >
        {audio && <PreviewAudio key={audio.url} audio={audio} />}
        {sounds && <PreviewListen device={device} />}
        <VideoControls layers={layers} preview={pane} />
        {about}
      </MonitorStage>
    </MonitorListen>
  );
}

/** The picture that the slide in Preview shows, if it is one. */
export function pictureOf({ item, index }: ShowPosition): ImageContent | null {
  // An index without a slide gives undefined here and so null as the answer, as does a video in
  // the media layer.
  const media = item.slides[index]?.layers.media;
  return media?.kind === 'image' ? media : null;
}

/** A camera has a microphone, but that is never heard in Preview. */
const hasSound = (layers: Partial<LayerState> = {}): boolean =>
  Object.values(layers).some((content) => content?.kind === 'video' || (content?.kind === 'live' && content.source === 'cast'));

/** A lower third that is being tried takes the place of the slide's own. */
export const withLowerThird = (layers: Partial<LayerState>, tried: Studio['lowerThirdPreview']): Partial<LayerState> =>
  tried ? { ...layers, lowerThird: { kind: 'text', ...tried } } : layers;
