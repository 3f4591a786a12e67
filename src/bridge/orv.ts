import type { Orv } from './calls.ts';
import { IPC, type Pushes } from './channels.ts';
import type { Link } from './Link.ts';

/** What the studio hears and tells beside its calls. */
export type StudioFeed = ReturnType<typeof createFeed>;

const createFeed = (link: Link) =>
  Object.freeze({
    getState: () => link.call(IPC.getState),
    onState: (listener: Pushes[typeof IPC.state]) => link.on(IPC.state, listener),
    getShow: () => link.call(IPC.getShow),
    onShow: (listener: Pushes[typeof IPC.show]) => link.on(IPC.show, listener),
    onAudioLevels: (listener: Pushes[typeof IPC.audioLevels]) => link.on(IPC.audioLevels, listener),
    logError: (problem: unknown) => link.send(IPC.logError, String(problem)),
  });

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
