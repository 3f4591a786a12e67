import { describeError } from '../../bridge/pageErrors.ts';
import { readFrame } from '../../shared/video/liveFrame.ts';

/** Where the pictures go, and where they come from; again after they have ended. */
export type FrameStart = { pictures: WritableStream<VideoFrame> } | { address: string };
export type FrameReport = { cursor: string } | { problem: string } | { ended: true };

const BT_601: VideoColorSpaceInit = { matrix: 'smpte170m', primaries: 'bt709', transfer: 'bt709', fullRange: false };

let pictures: WritableStreamDefaultWriter<VideoFrame> | null = null;
const report = (message: FrameReport) => postMessage(message);

addEventListener('message', ({ data }: MessageEvent<FrameStart>) => {
  if ('pictures' in data) pictures = data.pictures.getWriter();
  else hear(data.address);
});

/** In a worker, pictures neither wait for the page nor hold it up. */
function hear(address: string): void {
  const socket = new WebSocket(address);
  socket.binaryType = 'arraybuffer';
  socket.onmessage = async ({ data }: MessageEvent<string | ArrayBuffer>) => {
    if (typeof data === 'string') return report(JSON.parse(data));
    try {
      await show(data);
    } catch (problem) {
      report({ problem: describeError(problem) });
    }
    // Whoever sends it waits for this word before the next but one.
    socket.send('');
  };
  socket.onclose = () => report({ ended: true });
}

async function show(message: ArrayBuffer): Promise<void> {
  const { width, height, fourCC, data } = readFrame(message);
  const size = { codedWidth: width, codedHeight: height, timestamp: Math.round(performance.now() * 1000) };
  const options = fourCC === 'I420 BT.601' ? ({ format: 'I420', colorSpace: BT_601 } as const) : { format: fourCC };
  await pictures?.write(new VideoFrame(data, { ...size, ...options }));
}
