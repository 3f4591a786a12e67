/*
 * Ties two microphones to four settings. Each has its own effect, which starts a capture and ends
 * it through an abort signal, so a change to one leaves the other running.
 */
import { useEffect } from 'react';
import type { MicSource } from '../../../shared/listening/microphone.ts';
import { errorText, useStudio } from '../../kit/studio.ts';
import { getT } from '../../kit/useT.ts';
import { capture } from './capture.ts';

/** Opens the microphones while the settings want them: that of the preacher, and that of the singers. */
export function useListening(): void {
  const listen = useStudio(({ state }) => state?.settings['ai.listen']) ?? false;
  const micId = useStudio(({ state }) => state?.settings['ai.micDeviceId']) ?? null;
  const follow = useStudio(({ state }) => state?.settings['ai.follow']) ?? false;
  const followMicId = useStudio(({ state }) => state?.settings['ai.followMicDeviceId']) ?? null;
  useMic('sermon', listen, micId);
  useMic('worship', follow, followMicId);
}

function useMic(source: MicSource, on: boolean, deviceId: string | null): void {
  // Another device id ends the old capture before the new one starts, as React runs the cleanup
  // first.
  useEffect(() => {
    if (!on) return;
    const life = new AbortController();
    capture(source, deviceId, life.signal).catch((problem) => {
      // After the cleanup a failure is no longer told; it could overwrite the status of the
      // capture that followed for the same source.
      if (life.signal.aborted) return;
      // The capture may fail after the microphone was opened, for instance while the worklet
      // loads. Aborting stops its tracks.
      life.abort();
      orv.aiMic(source, { ok: false, label: null, error: whyNot(problem) });
    });
    return () => life.abort();
  }, [source, on, deviceId]);
}

/** The browser has no words for a microphone that is not there. */
function whyNot(problem: unknown): string {
  const t = getT();
  const name = problem instanceof Error || problem instanceof DOMException ? problem.name : '';
  if (name === 'NotAllowedError') return t('aiListen.notAllowed');
  return errorText(problem) || t('aiListen.unplugged', { label: t('ai.microphone') });
}
