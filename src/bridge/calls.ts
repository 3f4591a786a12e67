import type { AppCalls } from './calls/app.ts';
import type { BibleCalls } from './calls/bible.ts';
import type { CleanupCalls } from './calls/cleanup.ts';
import type { HistoryCalls } from './calls/history.ts';
import type { LayerCalls } from './calls/layers.ts';
import type { MediaCalls } from './calls/media.ts';
import type { OutputCalls } from './calls/outputs.ts';
import type { PresentationCalls } from './calls/presentations.ts';
import type { SearchCalls } from './calls/search.ts';
import type { ServiceCalls } from './calls/services.ts';
import type { SettingsCalls } from './calls/settings.ts';
import type { ShowCalls } from './calls/show.ts';
import type { SongCalls } from './calls/songs.ts';
import type { StageLayoutCalls } from './calls/stageLayouts.ts';
import type { TemplateCalls } from './calls/templates.ts';
import type { ThemeCalls } from './calls/themes.ts';
import type { StudioFeed } from './orv.ts';

/** Everything the studio can ask of the main process; one line a group. */
export interface OperatorCalls
  extends OutputCalls,
    SettingsCalls,
    HistoryCalls,
    LayerCalls,
    MediaCalls,
    SongCalls,
    ThemeCalls,
    PresentationCalls,
    TemplateCalls,
    StageLayoutCalls,
    ServiceCalls,
    ShowCalls,
    BibleCalls,
    SearchCalls,
    CleanupCalls,
    AppCalls {}

type Call = (...args: never[]) => unknown;
type Uncleaned<Args extends unknown[]> = { [I in keyof Args]: unknown };

/** The answering side. Arguments come from a page: each is `unknown` until a cleaner has read it. */
export type Answers<Calls> = {
  [M in keyof Calls]: Calls[M] extends Call
    ? (...args: Uncleaned<Parameters<Calls[M]>>) => ReturnType<Calls[M]> | Promise<ReturnType<Calls[M]>>
    : never;
};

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
