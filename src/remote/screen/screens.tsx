/*
 * Ties each view id to a function that draws it, handing on only the parts of ScreenGiven which
 * that view uses.
 */
import type { ReactElement } from 'react';
import { ChordsView } from '../band/ChordsView.tsx';
import { LyricsView } from '../band/LyricsView.tsx';
import { CaptionsView } from '../captions/CaptionsView.tsx';
import { ControlView } from '../control/ControlView.tsx';
import type { ViewId } from '../kit/views.ts';
import { SetlistView } from '../setlist/SetlistView.tsx';
import { StageView } from '../stage/StageView.tsx';
import type { ScreenGiven } from './ScreenGiven.ts';

/**
 * The mapped type demands an entry for every ViewId, so a new id does not compile until it has one
 * here. MainScreen calls these as plain functions, not as components, so hooks belong inside the
 * views they return.
 */
export const SCREENS: { readonly [V in ViewId]: (given: ScreenGiven) => ReactElement } = {
  control: ({ state, remote, now }) => <ControlView state={state} remote={remote} now={now} />,
  stage: ({ state, now }) => <StageView state={state} now={now} />,
  lyrics: ({ state }) => <LyricsView state={state} />,
  chords: ({ state, transpose, onTranspose }) => <ChordsView state={state} transpose={transpose} onTranspose={onTranspose} />,
  setlist: ({ state, remote, transpose, onTranspose }) => (
    <SetlistView state={state} remote={remote} transpose={transpose} onTranspose={onTranspose} />
  ),
  captions: ({ captions }) => <CaptionsView {...captions} />,
};
