import type { Call, OperatorCalls } from './calls.ts';
import { IPC, type Messages, type Pushes } from './channels.ts';
import type { Link } from './Link.ts';
import { liveCalls } from './liveCalls.ts';

/** What the studio hears and tells beside its calls. */
type StudioFeed = ReturnType<typeof createFeed>;

const createFeed = (link: Link) =>
  Object.freeze({
    getState: () => link.call(IPC.getState),
    onState: (listener: Pushes[typeof IPC.state]) => link.on(IPC.state, listener),
    getShow: () => link.call(IPC.getShow),
    onShow: (listener: Pushes[typeof IPC.show]) => link.on(IPC.show, listener),
    onMenu: (listener: Pushes[typeof IPC.menu]) => link.on(IPC.menu, listener),
    onWarning: (listener: Pushes[typeof IPC.warning]) => link.on(IPC.warning, listener),
    onAudioLevels: (listener: Pushes[typeof IPC.audioLevels]) => link.on(IPC.audioLevels, listener),
    /** Of files that were dropped or chosen, in their order, without those that have none. Copy the list of a drop's files before. */
    pathsOf: (files: readonly File[]) => link.pathsOf(files),
    ...liveCalls(link),
    browserInput: (...input: Parameters<Messages[typeof IPC.browserInput]>) => link.send(IPC.browserInput, ...input),
    /** A microphone's sound, 100 ms at a time. */
    aiAudio: (...chunk: Parameters<Messages[typeof IPC.aiAudio]>) => link.send(IPC.aiAudio, ...chunk),
    aiMic: (...state: Parameters<Messages[typeof IPC.aiMic]>) => link.send(IPC.aiMic, ...state),
    logError: (problem: unknown) => link.send(IPC.logError, String(problem)),
  });

type Asked<M extends keyof OperatorCalls> = OperatorCalls[M] extends Call
  ? (...args: Parameters<OperatorCalls[M]>) => Promise<ReturnType<OperatorCalls[M]>>
  : never;
type Group = keyof OperatorCalls extends infer M ? (M extends `${infer G}.${string}` ? G : never) : never;

/** The asking side: `orv.layers.clear('slide')`, and `orv.search('grace')`, which stands in no group. */
export type Orv = StudioFeed & {
  [M in keyof OperatorCalls as M extends `${string}.${string}` ? never : M]: Asked<M>;
} & {
  [G in Group]: { [M in keyof OperatorCalls as M extends `${G}.${infer Name}` ? Name : never]: Asked<M> };
};

/** Groups and their methods are made when they are asked for: the calls stand in `OperatorCalls` alone. */
export function createOrv(link: Link): Orv {
  const ask =
    (method: string) =>
    (...args: unknown[]) =>
      link.call(IPC.call, method, ...args);
  const group = (name: string) => new Proxy(ask(name), { get: (_, method) => ask(`${name}.${String(method)}`) });
  const orv = new Proxy(createFeed(link), {
    get: (feed, name) => Reflect.get(feed, name) ?? group(String(name)),
  });
  // biome-ignore lint/plugin: no type can say that every group is there
  return orv as Orv;
}
