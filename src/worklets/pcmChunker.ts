import { AUDIO_CHUNK } from '../shared/listening/microphone.ts';
import { Chunker } from './Chunker.ts';

/** What the browser has where sound is worked on; its usual types leave it out. */
declare class AudioWorkletProcessor {
  readonly port: MessagePort;
}
declare function registerProcessor(name: string, processor: new () => AudioWorkletProcessor): void;

/** Sends the page what a microphone hears. It plays nothing. */
class PcmChunker extends AudioWorkletProcessor {
  readonly #chunker = new Chunker(AUDIO_CHUNK, (chunk) => this.port.postMessage(chunk, [chunk.buffer]));

  /** With each block of sound; true asks for the next one. */
  process([input]: Float32Array[][]): boolean {
    const [channel] = input ?? [];
    if (channel) this.#chunker.take(channel);
    return true;
  }
}

registerProcessor('pcm-chunker', PcmChunker);
