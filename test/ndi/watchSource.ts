/*
 * Receives pictures from a named source through a runtime of its own, and cleans up when the test
 * ends.
 */
import { onTestFinished, vi } from 'vitest';
import { NdiReceiver } from '../../src/main/video/ndi/NdiReceiver.ts';
import { NdiRuntime } from '../../src/main/video/ndi/NdiRuntime.ts';

/** Another computer that watches this source. Answers the next picture. */
export function watchSource(library: string, source: string) {
  const runtime = new NdiRuntime(library);
  const receiver = new NdiReceiver(runtime.requireNdi(), source);
  // The receiver uses the library, so it closes before the runtime.
  onTestFinished(() => {
    receiver.close();
    runtime.shutdownNdi();
  });
  return () => vi.waitUntil(() => receiver.capture(), { timeout: 20_000, interval: 10 });
}
