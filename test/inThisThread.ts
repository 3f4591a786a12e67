import type { Asked } from '../src/main/base/WorkerThread.ts';

/** What lives in a worker, without the time that a thread takes to start. Questions and answers are copied all the same. */
export const inThisThread = <T extends object>(object: T): Asked<T> => ({
  ask: async (method, ...args) => structuredClone(await call(object, method, structuredClone(args))),
  stop: () => {},
});

const call = (object: object, method: string, args: unknown[]) => Reflect.get(object, method).apply(object, args);
