import { emptyFrame, type LiveFrame, messageOf } from '../../../shared/video/liveFrame.ts';

/** What an extension finds in its pages, as far as it is used here. */
declare const chrome: {
  tabs: {
    query(wanted: object): Promise<{ id: number; url?: string; pendingUrl?: string }[]>;
    update(tab: number, to: { muted: boolean }): Promise<unknown>;
    setZoom(tab: number, factor: number): Promise<void>;
    setZoomSettings(tab: number, settings: { scope: 'per-tab' }): Promise<void>;
  };
  tabCapture: { getMediaStreamId(options: { targetTabId: number }): Promise<string> };
};

declare global {
  /** Turns a track into its pictures. The types of no browser have it. */
  var MediaStreamTrackProcessor: new (options: {
    track: MediaStreamTrack;
    /** Of more than these, the oldest go. */
    maxBufferSize: number;
  }) => { readable: ReadableStream<VideoFrame> };
  /** The program calls these by their names. */
  var mute: (muted: boolean) => Promise<unknown>;
  var zoom: (factor: number) => Promise<unknown>;
}

/** Pictures on their way that have not been answered yet. */
const MOST_ON_THEIR_WAY = 3;
const FRAMES_A_SECOND = 30;
const CHANGED_MS = 250;
const STANDS_MS = 1000;

const query = new URLSearchParams(location.search);
const asked = (name: string) => query.get(name) ?? '';
void start();

/** Sends the pictures of one page of this browser to a socket. Nothing is put into that page. */
async function start(): Promise<void> {
  const tabs = await chrome.tabs.query({});
  const tab = tabs.find(({ url, pendingUrl }) => (pendingUrl || url) === asked('page'));
  if (!tab) throw new Error('The page to be captured is not there');
  globalThis.mute = (muted) => chrome.tabs.update(tab.id, { muted });
  globalThis.zoom = async (factor) => {
    // Otherwise the browser would remember it for the whole site.
    await chrome.tabs.setZoomSettings(tab.id, { scope: 'per-tab' });
    await chrome.tabs.setZoom(tab.id, factor);
  };

  // The program lets the page go to its address when the socket is open: before that, the capture would lose it on the way.
  const track = await capture(tab.id);
  const socket = new WebSocket(asked('socket'));
  await new Promise((resolve) => socket.addEventListener('open', resolve));
  await send(track, socket);
  // Without pictures there is nothing left to do here, and the program hears of it.
  socket.close();
}

async function capture(tab: number): Promise<MediaStreamTrack> {
  const [width, height] = [Number(asked('width')), Number(asked('height'))];
  const source = { chromeMediaSource: 'tab', chromeMediaSourceId: await chrome.tabCapture.getMediaStreamId({ targetTabId: tab }) };
  const size = { minWidth: width, maxWidth: width, minHeight: height, maxHeight: height };
  // Without its sound: that goes to the room by itself.
  const wanted = { video: { mandatory: { ...source, ...size, maxFrameRate: FRAMES_A_SECOND } } };
  // biome-ignore lint/plugin: only the browser's own names know its tabs
  const stream = await navigator.mediaDevices.getUserMedia(wanted as MediaStreamConstraints);
  const [track] = stream.getVideoTracks();
  if (!track) throw new Error('The page gives no picture');
  return track;
}

/** Always the newest one: those that came while the program was busy are gone. */
async function send(track: MediaStreamTrack, socket: WebSocket): Promise<void> {
  let onTheirWay = 0;
  let goOn = () => {};
  socket.addEventListener('message', () => {
    onTheirWay--;
    goOn();
  });
  const next = picturesOf(track);
  for (;;) {
    while (onTheirWay >= MOST_ON_THEIR_WAY) {
      await new Promise<void>((resolve) => {
        goOn = resolve;
      });
    }
    const picture = await next();
    if (!picture) return;
    onTheirWay++;
    socket.send(messageOf(await read(picture)));
  }
}

/**
 * The next picture each time; none when there will be no more. Now and then the browser keeps the last one back before a page stands still:
 * so it is asked for what stands, soon after a change and then every second.
 */
function picturesOf(track: MediaStreamTrack): () => Promise<VideoFrame | undefined> {
  const reader = new MediaStreamTrackProcessor({ track, maxBufferSize: 1 }).readable.getReader();
  let stands = false;
  return async () => {
    const newcomers: MediaStreamTrack[] = [];
    // Whoever is new gets the picture that stands, and all others with him.
    const ask = () => {
      const newcomer = track.clone();
      newcomers.push(newcomer);
      const { readable } = new MediaStreamTrackProcessor({ track: newcomer, maxBufferSize: 1 });
      void readable
        .getReader()
        .read()
        .then(({ value }) => value?.close());
    };
    const asking = setInterval(ask, stands ? STANDS_MS : CHANGED_MS);
    const { value: picture } = await reader.read();
    clearInterval(asking);
    for (const newcomer of newcomers) newcomer.stop();
    stands = newcomers.length > 0;
    return picture;
  };
}

async function read(picture: VideoFrame): Promise<LiveFrame> {
  const { displayWidth: width, displayHeight: height, format } = picture;
  const isPlain = format === 'I420';
  const options: VideoFrameCopyToOptions = isPlain ? {} : { format: 'BGRX' };
  const frame = emptyFrame(width, height, isPlain ? 'I420' : 'BGRX', picture.allocationSize(options));
  await picture.copyTo(frame.data, options);
  picture.close();
  return frame;
}
