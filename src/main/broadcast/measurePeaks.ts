import { spawn } from 'node:child_process';
import { PeakMeter } from './PeakMeter.ts';

/** What ffmpeg ends with after a signal, such as that of a computer which shuts down. */
const INTERRUPTED = 255;

export interface Decoding {
  ffmpeg: string;
  file: string;
  environment: Record<string, string>;
  timeoutMs?: number;
}

/**
 * The loudness of the first sound of a file, every 20 ms; null when it has none that can be read in time. Fails when that is not
 * known, because ffmpeg did not start or was ended by somebody else.
 */
export function measurePeaks({ ffmpeg, file, environment, timeoutMs = 180_000 }: Decoding): Promise<number[] | null> {
  const samples = ['-vn', '-ac', '1', '-ar', '2000', '-f', 's16le', 'pipe:1'];
  const decoder = spawn(ffmpeg, ['-v', 'error', '-nostdin', '-i', file, ...samples], {
    env: environment,
    stdio: ['ignore', 'pipe', 'ignore'],
    windowsHide: true,
    timeout: timeoutMs,
    killSignal: 'SIGKILL',
  });
  const meter = new PeakMeter();
  decoder.stdout.on('data', (piece) => meter.push(piece));

  return new Promise((resolve, reject) => {
    decoder.on('error', reject);
    decoder.on('close', (code) => {
      const peaks = code === 0 ? meter.end() : [];
      if (!decoder.killed && (code === null || code === INTERRUPTED)) reject(new Error('ffmpeg was interrupted'));
      else resolve(peaks.length > 0 ? peaks : null);
    });
  });
}
