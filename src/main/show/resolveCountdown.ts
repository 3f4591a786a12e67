/*
 * Turns a countdown and its already worked-out times into a title, slides and perhaps music. A
 * full-screen count takes the slide layer over the look's background; any other goes on the props
 * layer, above one slide for each announcement that can be shown, or on a single slide without
 * pictures. Announcements and music go through the same file lookup, so what cannot be shown drops
 * out before slides or playlist are built.
 */
import { mainT } from '../../i18n/said.ts';
import { formatSeconds } from '../../shared/library/lengths.ts';
import { DEFAULT_MEDIA_SETTINGS, type MediaItem } from '../../shared/library/media.ts';
import type { Countdown } from '../../shared/library/serviceItems.ts';
import type { CountdownTimes } from '../../shared/show/countdown.ts';
import type { CountdownContent, LayerState } from '../../shared/show/layers.ts';
import type { ItemAudio, ResolvedSlide } from '../../shared/show/showState.ts';
import type { Look } from './looks.ts';
import { imageContent, type PresentFiles, videoContent } from './mediaContents.ts';
import { PLAIN_SLIDE, type Shown } from './shown.ts';

const USUAL_FADE_SEC = 8;

export function resolveCountdown(countdown: Countdown, { endsAt, pausedLeft }: CountdownTimes, look: Look, files: PresentFiles): Shown {
  const { mode, time, seconds, label, fullscreen, announcements = [] } = countdown;
  const t = mainT();
  // Compared with null, so a countdown paused with 0 left still carries its `pausedLeft`.
  const content: CountdownContent = { kind: 'countdown', endsAt, label, fullscreen, ...(pausedLeft !== null && { pausedLeft }) };
  const pictures = fullscreen ? [] : presentOf(announcements, files).filter(({ kind }) => kind !== 'audio');
  // Layers set to null are emptied, while layers left out stay as they are: a count on props
  // leaves the live picture alone.
  const alone: Partial<LayerState> = fullscreen ? { background: look.background, media: null, slide: content } : { props: content };
  const length = mode === 'until' ? time : formatSeconds(seconds);
  return {
    title: label || t('describe.countdown'),
    subtitle: mode === 'until' ? t('describe.until', { time }) : t('describe.minutes', { n: Math.round(seconds / 60) }),
    slides:
      pictures.length > 0
        ? pictures.map((picture) => announcementSlide(picture, content))
        : [{ ...PLAIN_SLIDE, key: 'countdown', label: length, text: label, layers: alone }],
    audio: musicOf(countdown, files),
    countdownEndsAt: endsAt,
    countdownPausedLeft: pausedLeft,
  };
}

const announcementSlide = (picture: MediaItem, content: CountdownContent): ResolvedSlide => ({
  ...PLAIN_SLIDE,
  key: `countdown-${picture.id}`,
  label: picture.fileName,
  text: content.label,
  layers: {
    media: picture.kind === 'video' ? videoContent(picture, 'contain', 'loop') : imageContent(picture, 'contain'),
    slide: null,
    props: content,
  },
});

/**
 * The first sound that is present leads and also stays in the playlist; with none there is no
 * audio at all, not an empty list.
 */
function musicOf({ music = [], fadeSec = USUAL_FADE_SEC }: Countdown, files: PresentFiles): ItemAudio | null {
  const playlist = presentOf(music, files)
    .filter(({ kind }) => kind === 'audio')
    .map(({ url, fileName }) => ({ url, title: fileName }));
  const [first] = playlist;
  return first ? { ...first, settings: DEFAULT_MEDIA_SETTINGS, source: 'music', playlist, fadeSec } : null;
}

/**
 * Keeps the order of the ids; a null from the lookup becomes an empty list and vanishes.
 */
const presentOf = (ids: readonly string[], files: PresentFiles): MediaItem[] => ids.flatMap((id) => files(id) ?? []);
