import { useEffect, useState } from 'react';
import { create } from 'zustand';
import { pageAddress } from '../../../bridge/pageAddress.ts';
import { libraryIdOf } from '../../../shared/library/mediaUrl.ts';

/** Asked for once each, for as long as the page lives: many rows show the same file, and its answer takes a while. */
const waves = new Map<string, Promise<number[] | null>>();
const lengths = new Map<string, Promise<number>>();

/** How loud a file is, as bars from 0 to 100; null when it has no sound or cannot be measured. One of the library may go by any name. */
export function waveformOf(mediaUrl: string): Promise<number[] | null> {
  const id = libraryIdOf(mediaUrl);
  return once(waves, id === null ? mediaUrl : libraryBaseUrl(id), () => orv.media.waveform(mediaUrl).catch(() => null));
}

/** In seconds; not a number when the file cannot be read. */
export const mediaDuration = (mediaUrl: string): Promise<number> => once(lengths, mediaUrl, () => readDuration(mediaUrl));

/** How often files have come that were missing: those who show them ask again then. */
const useArrivals = create(() => 0);

/** For files that were missing and have come: nothing could be told of them before. */
export function askAgain(mediaIds: readonly string[]): void {
  for (const facts of [waves, lengths]) {
    for (const mediaUrl of facts.keys()) if (mediaIds.includes(libraryIdOf(mediaUrl) ?? '')) facts.delete(mediaUrl);
  }
  useArrivals.setState((arrivals) => arrivals + 1, true);
}

/** The address of a library file without its name, which is enough to ask for its waveform. */
export const libraryBaseUrl = (mediaId: string): string => `orv-media://lib/${mediaId}/`;

/** The bars of `waveformOf`; undefined until they are known, and without a file. */
export const useWaveform = (mediaUrl: string | null): number[] | null | undefined => useFact(waveformOf, mediaUrl);

/** In seconds; not a number until it is known, and without a file. */
export const useMediaDuration = (mediaUrl: string | null): number => useFact(mediaDuration, mediaUrl) ?? Number.NaN;

function useFact<Fact>(factOf: (mediaUrl: string) => Promise<Fact>, mediaUrl: string | null): Fact | undefined {
  const [known, setKnown] = useState<{ mediaUrl: string; fact: Fact } | null>(null);
  const arrivals = useArrivals();
  // biome-ignore lint/correctness/useExhaustiveDependencies: what is known of the other files is answered at once
  useEffect(() => {
    if (mediaUrl === null) return;
    let wanted = true;
    void factOf(mediaUrl).then((fact) => wanted && setKnown({ mediaUrl, fact }));
    return () => {
      wanted = false;
    };
  }, [factOf, mediaUrl, arrivals]);
  return known?.mediaUrl === mediaUrl ? known.fact : undefined;
}

function once<Answer>(asked: Map<string, Promise<Answer>>, mediaUrl: string, ask: () => Promise<Answer>): Promise<Answer> {
  const answer = asked.get(mediaUrl) ?? ask();
  asked.set(mediaUrl, answer);
  return answer;
}

/** Loads only the head of the file, and lets go of it at once. */
function readDuration(mediaUrl: string): Promise<number> {
  const media = document.createElement('video');
  media.muted = true;
  media.preload = 'metadata';
  media.src = pageAddress(mediaUrl);
  return new Promise<number>((resolve) => {
    media.addEventListener('loadedmetadata', () => resolve(media.duration));
    media.addEventListener('error', () => resolve(Number.NaN));
  }).finally(() => {
    media.removeAttribute('src');
    media.load();
  });
}
