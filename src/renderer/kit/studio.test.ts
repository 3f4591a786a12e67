/*
 * Runs the studio's store against a started test program, to see how connect() fills it and
 * follows changes. Each test gets a new program, bridge and store, and ends its connection when it
 * finishes.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { outputPage, startProgram, studioPage } from '../../../test/startProgram.ts';
import type { TestDesktop } from '../../../test/TestDesktop.ts';
import { IPC } from '../../bridge/channels.ts';
import type { Orv } from '../../bridge/orv.ts';
import { connect, useStudio } from './studio.ts';

let desktop: TestDesktop;
let orv: Orv;
beforeEach(async () => {
  ({ desktop } = await startProgram());
  orv = studioPage(desktop);
  vi.stubGlobal('orv', orv);
  // The store belongs to the module and would otherwise carry the state of one test into the next.
  useStudio.setState(useStudio.getInitialState());
  // Vitest runs a function that beforeEach returns as the cleanup after the test.
  return () => void vi.unstubAllGlobals();
});

const state = () => useStudio.getState().state;

test('a frame rate is drawn anew, and no pane that shows something else', async () => {
  onTestFinished(connect());
  // What the start itself still changes is told by then.
  await orv.layers.clearAll();
  const before = state();
  outputPage(desktop).reportStats({ fps: 59, frameMs: 4 });
  // The answers are not used: waiting for these round trips gives the pushed change time to
  // arrive.
  await orv.getShow();
  await orv.getShow();

  const { outputStatus, ...rest } = state() ?? {};
  expect(outputStatus?.main?.fps).toBe(59);
  // toBe compares identity: a slice with equal content but a new object would fail, as it would
  // draw its panes again.
  for (const [slice, value] of Object.entries(rest)) expect(value, slice).toBe(Object(before)[slice]);
});

test('a studio that got no state asks for it again as soon as anything changes', async () => {
  // The working answer is kept, to be put back once the failure has been seen.
  const answer = desktop.answering(IPC.getState);
  desktop.onCall(IPC.getState, () => {
    throw new Error('The library is busy');
  });
  onTestFinished(connect());
  await orv.getShow();
  expect(state()).toBeNull();

  desktop.onCall(IPC.getState, answer);
  // This change is pushed while the state is still null, which makes connect() ask for the whole
  // state again.
  await orv.layers.set('slide', { kind: 'text', text: 'Amazing grace' });
  await orv.getShow();
  expect(state()?.layers.slide).toEqual({ kind: 'text', text: 'Amazing grace' });
});
