/*
 * Plays the show's live audio through an audio element of this page, either as one file or as a
 * list of songs. One file follows its in and out points and its play mode; a list goes on from
 * song to song and fades by the time that musicLeft gives. Both take their gain and mute from the
 * mix through useProgramGain, which also reports their level to the meters. Stopping goes through
 * the show, and the player leaves the page when the show has no audio.
 */
import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import { pageAddress } from '../../../bridge/pageAddress.ts';
import { fileVolume } from '../../../shared/outputs/fileVolume.ts';
import { mediaResumeAt } from '../../../shared/outputs/resume.ts';
import { programGain } from '../../../shared/outputs/soundMix.ts';
import type { LiveAudio } from '../../../shared/show/showState.ts';
import { meterElement } from '../../drawing/meterElement.ts';
import { setLocal } from '../../kit/levels.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { FileName } from '../../kit/media/FileName.tsx';
import { act, errorText, useStudio } from '../../kit/studio.ts';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { useLatest } from '../../kit/useLatest.ts';
import { useT } from '../../kit/useT.ts';
import { clockTime } from '../clockTime.ts';
import { musicLeft } from './musicLeft.ts';
import styles from './sound.module.css';
import { useMix } from './sound.ts';

/**
 * Also the longest that a change of gain waits before the music follows it, timers permitting.
 */
const FADE_EVERY_MS = 200;

/** Plays what is live and has no picture: the screens stay silent for it. */
export function AudioPlayer() {
  const audio = useStudio(({ show }) => show?.audio);
  if (!audio) return null;
  // The id is the key below, so other audio gets a new element, with its place, track and failures
  // begun anew.
  const { id, playlist } = audio;
  return playlist?.length ? <Music key={id} audio={audio} songs={playlist} /> : <SoundFile key={id} audio={audio} />;
}

function SoundFile({ audio: { url, title, source, settings, startedAt } }: { audio: LiveAudio }) {
  const player = useRef<HTMLAudioElement>(null);
  const [at, setAt] = useState(0);
  const gain = useProgramGain(player, source);
  const inS = settings.inMs / 1000;
  // Null is no out point: the file runs to its own end.
  const outS = settings.outMs === null ? null : settings.outMs / 1000;
  const loops = settings.playMode === 'loop';

  async function playFrom(element: HTMLAudioElement, place: number) {
    element.currentTime = place;
    // The element is still paused here, so this sets the place and the volume before the first
    // sound and cannot loop or stop it.
    follow(element);
    try {
      // play() gives a promise that fails when playback is refused or broken off; it is caught, so
      // playFrom itself does not fail.
      await element.play();
    } catch (problem) {
      orv.logError(`Audio could not play: ${errorText(problem)}`);
    }
  }
  /** Goes on where it was when the studio has been loaded anew. */
  function begin(element: HTMLAudioElement) {
    // The place comes from the clock time since the start, in seconds. A file that would have
    // ended by now is put at its last place and stays paused; with no result it starts at the in
    // point.
    const resumed = mediaResumeAt({ inS, outS, mode: settings.playMode }, (Date.now() - startedAt) / 1000, element.duration);
    if (resumed?.ended) element.currentTime = resumed.at;
    else void playFrom(element, resumed?.at ?? inS);
  }
  function follow(element: HTMLAudioElement) {
    const { currentTime, duration } = element;
    setAt(currentTime);
    element.volume = fileVolume(settings, { at: currentTime, duration }) * gain;
    // A paused element is left where it is, or a loop that is paused past its out point would jump
    // back. With an in point of 5 s and an out point of 20 s, the first update at 20 s or later
    // goes back to 5 in a loop and pauses otherwise. Updates come a few times a second, so
    // slightly more than 20 s may be heard.
    if (outS === null || currentTime < outS || element.paused) return;
    if (loops) element.currentTime = inS;
    else element.pause();
  }
  return (
    <Playing title={title} place={clockTime(at)}>
      {/* biome-ignore lint/a11y/useMediaCaption: a sound file has none */}
      <audio
        ref={player}
        src={pageAddress(url)}
        crossOrigin="anonymous"
        onLoadedMetadata={({ currentTarget }) => begin(currentTarget)}
        onTimeUpdate={({ currentTarget }) => follow(currentTarget)}
        onEnded={({ currentTarget }) => loops && playFrom(currentTarget, inS)}
        onError={({ currentTarget }) => orv.logError(`Audio could not play: ${currentTarget.error?.message}`)}
      />
    </Playing>
  );
}

/** Song after song, until the countdown that it belongs to has ended. */
function Music({ audio, songs }: { audio: LiveAudio; songs: NonNullable<LiveAudio['playlist']> }) {
  const player = useRef<HTMLAudioElement>(null);
  // Counts on without going back to 0, so that a list of one song also gets a new value at its
  // end; that runs the effect that loads the element again, and autoPlay starts it.
  const [track, setTrack] = useState(0);
  /** Songs in a row that could not be played. */
  const failures = useRef(0);
  const [at, setAt] = useState(0);
  const gain = useProgramGain(player, audio.source);
  const fade = useLatest(() => {
    const left = musicLeft(audio, Date.now());
    // Three factors: a set volume of 0.8, a gain of 0.5 and 0.25 left of the fade give 0.1.
    if (player.current) player.current.volume = audio.settings.volume * gain * left;
    return left;
  });
  useEffect(() => {
    // Runs once before the timer, or music that joins in the middle of a fade would be too loud
    // for the first 200 ms.
    fade();
    const timer = setInterval(() => {
      if (fade() > 0) return;
      // Cleared before the command, so that the stop is asked for once, however long the show
      // takes to answer.
      clearInterval(timer);
      void act(() => orv.show.stopAudio());
    }, FADE_EVERY_MS);
    return () => clearInterval(timer);
  }, [fade]);
  // A single song begins again, too.
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each song
  useEffect(() => player.current?.load(), [track]);

  // AudioPlayer sends just lists that have songs, so this never divides by 0. Track 7 of 3 songs
  // is index 1, shown as 2/3.
  const number = track % songs.length;
  const song = songs[number] ?? audio;
  return (
    <Playing title={song.title} place={`${number + 1}/${songs.length} · ${clockTime(at)}`}>
      {/* biome-ignore lint/a11y/useMediaCaption: music has none */}
      <audio
        ref={player}
        src={pageAddress(song.url)}
        crossOrigin="anonymous"
        autoPlay
        onTimeUpdate={({ currentTarget }) => setAt(currentTarget.currentTime)}
        onPlaying={() => {
          // A song that does play ends the row of failures, so a few bad files spread over a long
          // list never stop it.
          failures.current = 0;
        }}
        onEnded={() => setTrack(track + 1)}
        onError={({ currentTarget }) => {
          // With three songs the first and second failure in a row move on; the third stays where
          // it is.
          orv.logError(`Music could not play: ${currentTarget.error?.message}`);
          // When all have failed, none is tried again.
          if (++failures.current < songs.length) setTrack(track + 1);
        }}
      />
    </Playing>
  );
}

function Playing({ title, place, children }: { title: string; place: string; children: ReactNode }) {
  const t = useT();
  return (
    <div className={styles.playing}>
      {children}
      <Icon name="audio" />
      <span className="cut" title={title} data-i18n-skip>
        <FileName name={title} />
      </span>
      <span className={styles.place}>{place}</span>
      <ToolButton
        small
        name={t('production.stopAudio', { title })}
        title={t('production.stop')}
        onClick={() => act(() => orv.show.stopAudio())}
      >
        <Icon name="stop" />
      </ToolButton>
    </div>
  );
}

/** How loud the room hears that source. A mute holds at once; the mixer shows the level. */
function useProgramGain(player: RefObject<HTMLAudioElement | null>, source: string): number {
  const gain = programGain(useMix(), source);
  // Without a list of dependencies it runs after each render, so a gain of 0 mutes at once instead
  // of waiting for the next change of volume.
  useEffect(() => {
    if (player.current) player.current.muted = gain === 0;
  });
  useEffect(() => {
    if (player.current) return meterElement(player.current, (level) => setLocal(source, level));
  }, [player, source]);
  return gain;
}
