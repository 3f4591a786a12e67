import type { AppState } from './state/app.ts';
import type { AutomationState } from './state/automation.ts';
import type { BackupsState } from './state/backups.ts';
import type { BiblesState } from './state/bibles.ts';
import type { BroadcastState } from './state/broadcast.ts';
import type { ChannelsState } from './state/channels.ts';
import type { CloudState } from './state/cloud.ts';
import type { KeysState } from './state/keys.ts';
import type { LayersState } from './state/layers.ts';
import type { LibraryState } from './state/library.ts';
import type { ListeningState } from './state/listening.ts';
import type { OutputsState } from './state/outputs.ts';
import type { RemoteState } from './state/remote.ts';
import type { UpdatesState } from './state/updates.ts';
import type { VideoState } from './state/video.ts';

/** Everything the studio shows; one line a subsystem. */
export interface StateSnapshot
  extends OutputsState,
    LayersState,
    ChannelsState,
    AppState,
    UpdatesState,
    BiblesState,
    LibraryState,
    KeysState,
    ListeningState,
    AutomationState,
    BroadcastState,
    VideoState,
    BackupsState,
    RemoteState,
    CloudState {}

export type Slice = keyof StateSnapshot;

/** What a push brings: the slices that have changed, each whole. */
export type StateChanges = Partial<StateSnapshot>;

/** The telling side: each slice is read when it is due. */
export type Slices<State> = { readonly [S in keyof State]: () => State[S] };
