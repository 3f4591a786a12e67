import koffi, { type LibraryHandle } from 'koffi';
import { failure } from '../../../i18n/said.ts';
import { shortVersion } from './ndiValues.ts';

/** Of something in the library's own memory. */
export type Address = bigint;

/** A source on the network. The library finds one without `url` by its name. */
export interface NdiSource {
  name: string;
  url: string;
}

/** As the library has it. */
export interface NdiVideoFrame {
  xres: number;
  yres: number;
  FourCC: number;
  frame_rate_N: number;
  frame_rate_D: number;
  picture_aspect_ratio: number;
  frame_format_type: number;
  timecode: number | bigint;
  p_data: Address | null;
  line_stride_in_bytes: number;
  p_metadata: null;
  timestamp: number | bigint;
}

type Type = Parameters<typeof koffi.out>[0];

/** The library's functions. What ends in `Create` answers null when the library refuses. */
export type NdiBinding = ReturnType<typeof bindFunctions>;

const SOURCE = koffi.struct({ p_ndi_name: 'str', p_url_address: 'str' });
const VIDEO_FRAME = koffi.struct({
  xres: 'int',
  yres: 'int',
  FourCC: 'uint32_t',
  frame_rate_N: 'int',
  frame_rate_D: 'int',
  picture_aspect_ratio: 'float',
  frame_format_type: 'int',
  timecode: 'int64_t',
  // An address only: the library wants back exactly the one that it gave.
  p_data: 'void *',
  line_stride_in_bytes: 'int',
  p_metadata: 'void *',
  timestamp: 'int64_t',
});
const SEND_CREATE = koffi.struct({ p_ndi_name: 'str', p_groups: 'str', clock_video: 'bool', clock_audio: 'bool' });
const FIND_CREATE = koffi.struct({ show_local_sources: 'bool', p_groups: 'str', p_extra_ips: 'str' });
const RECV_CREATE = koffi.struct({
  source_to_connect_to: SOURCE,
  color_format: 'int',
  bandwidth: 'int',
  allow_video_fields: 'bool',
  p_ndi_recv_name: 'str',
});

/** Loads the library. Only in a process whose end the show outlives: a fault in there ends the whole process. */
export function bind(path: string): NdiBinding {
  const library = koffi.load(path);
  try {
    return bindFunctions(library, path);
  } catch (error) {
    library.unload();
    throw error;
  }
}

export function bindFunctions(library: Pick<LibraryHandle, 'func'>, libraryPath: string) {
  const declare = (name: string, result: string, ...args: Type[]) => library.func(`NDIlib_${name}`, result, args);
  const functions = {
    initialize: declare('initialize', 'bool'),
    destroy: declare('destroy', 'void'),
    isSupportedCpu: declare('is_supported_CPU', 'bool'),
    version: declare('version', 'str'),
    sendCreate: declare('send_create', 'void *', koffi.pointer(SEND_CREATE)),
    sendDestroy: declare('send_destroy', 'void', 'void *'),
    sendVideoAsync: declare('send_send_video_async_v2', 'void', 'void *', 'void *'),
    sendConnections: declare('send_get_no_connections', 'int', 'void *', 'uint32_t'),
    findCreate: declare('find_create_v2', 'void *', koffi.pointer(FIND_CREATE)),
    findDestroy: declare('find_destroy', 'void', 'void *'),
    findWaitForSources: declare('find_wait_for_sources', 'bool', 'void *', 'uint32_t'),
    findCurrentSources: declare('find_get_current_sources', 'void *', 'void *', koffi.out(koffi.pointer('uint32_t'))),
    recvCreate: declare('recv_create_v3', 'void *', koffi.pointer(RECV_CREATE)),
    recvDestroy: declare('recv_destroy', 'void', 'void *'),
    recvCapture: declare('recv_capture_v2', 'int', 'void *', 'void *', 'void *', 'void *', 'uint32_t'),
    recvFreeVideo: declare('recv_free_video_v2', 'void', 'void *', 'void *'),
    recvConnections: declare('recv_get_no_connections', 'int', 'void *'),
  };
  if (!functions.isSupportedCpu()) throw failure('broadcastMain.ndiOldCpu');
  if (!functions.initialize()) throw failure('broadcastMain.ndiWouldNotStart');

  return {
    libraryPath,
    version: shortVersion(functions.version() ?? ''),
    destroy: (): void => functions.destroy(),

    /** With `clockVideo` the library holds each frame back until it is due. */
    sendCreate: (name: string, clockVideo: boolean): Address | null =>
      functions.sendCreate({ p_ndi_name: name, p_groups: null, clock_video: clockVideo, clock_audio: false }),
    sendDestroy: (sender: Address): void => functions.sendDestroy(sender),
    /** Reads the frame's bytes until the next call returns; null only waits for that. */
    sendVideoAsync: (sender: Address, frame: Address | null): void => functions.sendVideoAsync(sender, frame),
    sendConnections: (sender: Address, timeoutMs: number): number => functions.sendConnections(sender, timeoutMs),

    findCreate: (showLocalSources: boolean): Address | null =>
      functions.findCreate({ show_local_sources: showLocalSources, p_groups: null, p_extra_ips: null }),
    findDestroy: (finder: Address): void => functions.findDestroy(finder),
    /** Blocks until the list changes. */
    findWaitForSources: (finder: Address, timeoutMs: number): boolean => functions.findWaitForSources(finder, timeoutMs),
    findCurrentSources(finder: Address): NdiSource[] {
      const count = [0];
      const list: Address | null = functions.findCurrentSources(finder, count);
      if (list === null || !count[0]) return [];
      const found: { p_ndi_name: string | null; p_url_address: string | null }[] = koffi.decode(list, SOURCE, count[0]);
      return found.flatMap(({ p_ndi_name: name, p_url_address: url }) => (name ? { name, url: url ?? '' } : []));
    },

    recvCreate: ({ name, url }: NdiSource, colorFormat: number, bandwidth: number, receiverName: string): Address | null =>
      functions.recvCreate({
        source_to_connect_to: { p_ndi_name: name, p_url_address: url || null },
        color_format: colorFormat,
        bandwidth,
        // Interlaced pictures come whole.
        allow_video_fields: false,
        p_ndi_recv_name: receiverName,
      }),
    recvDestroy: (receiver: Address): void => functions.recvDestroy(receiver),
    /** Answers what kind of frame came. */
    recvCaptureVideo: (receiver: Address, frame: Address, timeoutMs: number): number =>
      functions.recvCapture(receiver, frame, null, null, timeoutMs),
    recvFreeVideo: (receiver: Address, frame: Address): void => functions.recvFreeVideo(receiver, frame),
    recvConnections: (receiver: Address): number => functions.recvConnections(receiver),

    allocVideoFrame: (): Address => koffi.alloc(VIDEO_FRAME, 1),
    freeVideoFrame: (frame: Address): void => koffi.free(frame),
    encodeVideoFrame: (frame: Address, fields: NdiVideoFrame): void => koffi.encode(frame, VIDEO_FRAME, fields),
    decodeVideoFrame: (frame: Address): NdiVideoFrame => koffi.decode(frame, VIDEO_FRAME),

    copyBytes: (address: Address, length: number): Uint8Array<ArrayBuffer> => new Uint8Array(koffi.view(address, length)).slice(),
    /** Holds as long as the buffer lives. */
    addressOf: (buffer: Uint8Array): Address => koffi.address(buffer),
  };
}
