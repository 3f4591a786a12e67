import { AUDIO_RATE, type MicSource } from '../../../shared/listening/microphone.ts';
import workletUrl from '../../../worklets/pcmChunker.ts?worker&url';
import { getT } from '../../kit/useT.ts';

/** Sends the program what a microphone hears, 100 ms at a time, until `life` ends. Null is the computer's own choice of a microphone. */
export async function capture(source: MicSource, deviceId: string | null, life: AbortSignal): Promise<void> {
  const stream = await navigator.mediaDevices.getUserMedia({
    audio: {
      ...(deviceId !== null && { deviceId: { exact: deviceId } }),
      channelCount: 1,
      // It mostly comes from the mixing desk, where this would take the preacher for his own echo.
      echoCancellation: false,
      noiseSuppression: true,
      autoGainControl: true,
    },
  });
  const letGo = () => {
    for (const track of stream.getTracks()) track.stop();
  };
  if (life.aborted) return letGo();
  life.addEventListener('abort', letGo);

  // It plays nothing. With no place to play it, loudspeakers that are switched off do not end the listening.
  const context = new AudioContext({ sampleRate: AUDIO_RATE, sinkId: { type: 'none' } });
  life.addEventListener('abort', () => void context.close());
  await context.audioWorklet.addModule(workletUrl);
  if (life.aborted) return;

  const chunker = new AudioWorkletNode(context, 'pcm-chunker');
  chunker.port.onmessage = ({ data }) => {
    if (!life.aborted) orv.aiAudio(source, data, Date.now());
  };
  // Only what leads to an end is worked on.
  new MediaStreamAudioSourceNode(context, { mediaStream: stream }).connect(chunker).connect(context.destination);

  const [track] = stream.getAudioTracks();
  const label = track?.label || getT()('aiListen.microphone');
  orv.aiMic(source, { ok: true, label });
  track?.addEventListener('ended', () => {
    if (life.aborted) return;
    void context.suspend();
    orv.aiMic(source, { ok: false, label, error: getT()('aiListen.unplugged', { label }) });
  });
}
