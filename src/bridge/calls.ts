import type { AiCalls } from './calls/ai.ts';
import type { AppCalls } from './calls/app.ts';
import type { AutomationCalls } from './calls/automation.ts';
import type { BackupCalls } from './calls/backups.ts';
import type { BibleCalls } from './calls/bible.ts';
import type { BroadcastCalls } from './calls/broadcast.ts';
import type { BrowserCalls } from './calls/browser.ts';
import type { ChannelCalls } from './calls/channels.ts';
import type { CleanupCalls } from './calls/cleanup.ts';
import type { CloudCalls } from './calls/cloud.ts';
import type { ControlCalls } from './calls/control.ts';
import type { HistoryCalls } from './calls/history.ts';
import type { KeyCalls } from './calls/keys.ts';
import type { LayerCalls } from './calls/layers.ts';
import type { MediaCalls } from './calls/media.ts';
import type { OutputCalls } from './calls/outputs.ts';
import type { PresentationCalls } from './calls/presentations.ts';
import type { RehearsalCalls } from './calls/rehearsal.ts';
import type { RemoteCalls } from './calls/remote.ts';
import type { SearchCalls } from './calls/search.ts';
import type { ServiceCalls } from './calls/services.ts';
import type { SettingsCalls } from './calls/settings.ts';
import type { ShowCalls } from './calls/show.ts';
import type { SongCalls } from './calls/songs.ts';
import type { StageLayoutCalls } from './calls/stageLayouts.ts';
import type { TemplateCalls } from './calls/templates.ts';
import type { ThemeCalls } from './calls/themes.ts';
import type { UpdateCalls } from './calls/updates.ts';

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
    RehearsalCalls,
    ChannelCalls,
    BrowserCalls,
    AiCalls,
    CloudCalls,
    BackupCalls,
    UpdateCalls,
    BibleCalls,
    SearchCalls,
    CleanupCalls,
    AppCalls,
    KeyCalls,
    BroadcastCalls,
    RemoteCalls,
    AutomationCalls,
    ControlCalls {}

export type Call = (...args: never[]) => unknown;
type Uncleaned<Args extends unknown[]> = { [I in keyof Args]: unknown };

/** The answering side. Arguments come from a page: each is `unknown` until a cleaner has read it. */
export type Answers<Calls> = {
  [M in keyof Calls]: Calls[M] extends Call
    ? (...args: Uncleaned<Parameters<Calls[M]>>) => ReturnType<Calls[M]> | Promise<ReturnType<Calls[M]>>
    : never;
};
