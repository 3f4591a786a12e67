import type { AppCalls } from './calls/app.ts';
import type { BibleCalls } from './calls/bible.ts';
import type { LayerCalls } from './calls/layers.ts';
import type { StudioFeed } from './orv.ts';

/** Everything the studio can ask of the main process; one line a group. */
export interface OperatorCalls extends LayerCalls, AppCalls, BibleCalls {}

type Call = (...args: never[]) => unknown;
type Uncleaned<Args extends unknown[]> = { [I in keyof Args]: unknown };

/** The answering side. Arguments come from a page: each is `unknown` until a cleaner has read it. */
export type Answers<Calls> = {
  [M in keyof Calls]: Calls[M] extends Call
    ? (...args: Uncleaned<Parameters<Calls[M]>>) => ReturnType<Calls[M]> | Promise<ReturnType<Calls[M]>>
    : never;
};

type Group = keyof OperatorCalls extends infer M ? (M extends `${infer G}.${string}` ? G : never) : never;

/** The asking side: `orv.layers.clear('slide')`. */
export type Orv = StudioFeed & {
  [G in Group]: {
    [M in keyof OperatorCalls as M extends `${G}.${infer Name}` ? Name : never]: OperatorCalls[M] extends Call
      ? (...args: Parameters<OperatorCalls[M]>) => Promise<ReturnType<OperatorCalls[M]>>
      : never;
  };
};
