import type { AppState } from './state/app.ts';
import type { BiblesState } from './state/bibles.ts';
import type { LayersState } from './state/layers.ts';
import type { LibraryState } from './state/library.ts';
import type { OutputsState } from './state/outputs.ts';

/** Everything the studio shows; one line a subsystem. */
export interface StateSnapshot extends OutputsState, LayersState, AppState, BiblesState, LibraryState {}
