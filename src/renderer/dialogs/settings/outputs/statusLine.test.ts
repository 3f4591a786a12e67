/*
 * Checks the wording and tone of an output's status line in English. Each row of the table names
 * the expected text and tone, then gives the output, its status and, where time matters, the
 * clock. The fixtures build on one fullscreen output and one healthy status, so each variant shows
 * just what differs.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../../../i18n/appTranslator.ts';
import { OUTPUT_DEFAULTS, type Output } from '../../../../shared/library/outputs.ts';
import type { OutputStatus } from '../../../../shared/outputs/outputs.ts';
import { LIVE_RECOVERY as recovery } from '../../../../shared/outputs/recovery.ts';
import { statusLine } from './statusLine.ts';

const hall: Output = {
  ...OUTPUT_DEFAULTS,
  ...{
    id: 'hall',
    name: 'Hall',
    kind: 'audience',
    mode: 'fullscreen',
    enabled: true,
    position: 0,
    displayId: 2,
    displayLabel: 'Projector',
  },
};
/**
 * No display is chosen here, so the app has to find one.
 */
const automatic = { ...hall, displayId: null, displayLabel: null };
const overNetwork: Output = { ...hall, mode: 'headless', ndi: { ...hall.ndi, enabled: true } };
const live: OutputStatus = { open: true, displayConnected: true, standIn: false, fps: 59.7, frameMs: null, ndi: null, recovery };
/**
 * The window is still open although its display is missing, unless a row also closes it.
 */
const away = { ...live, displayConnected: false };
const feed = { source: 'BOOTH (Hall)', sending: true, connections: 2, error: null };
/**
 * Recovered at 1000 ms, so the note should last until just before 601,000 ms. The two rows that
 * use it stand on either side: 600,999 is 599,999 ms later and still tells it, 601,000 no longer
 * does.
 */
const back = { ...live, recovery: { ...recovery, recoveredAt: 1000, lastRecoveryMs: 1234 } };
/**
 * Both failing states keep `open: true`, which proves that a failure is told ahead of "Live".
 */
const failing = (state: 'holding' | 'crash-loop', reason: string) => ({ ...live, recovery: { ...recovery, state, reason, crashes: 3 } });

// The first row pairs a switched-off output with a failing status, to show that "Off" wins.
test.each<[text: string, tone: string, output: Output, status: OutputStatus | undefined, now?: number]>([
  ['Off', 'neutral', { ...hall, enabled: false }, failing('holding', 'crashed')],
  ['Live · 60 fps', 'good', hall, live],
  ['Live · 60 fps · recovered in 1.2 s (reloaded)', 'good', hall, back, 600_999],
  ['Live · 60 fps', 'good', hall, back, 601_000],
  ['Live · 60 fps · in a window: plug in a second screen to fill it', 'good', automatic, away],
  ['Live · 60 fps · in a window until Projector is back', 'good', hall, { ...away, standIn: true }],
  ['Waiting for Projector', 'warning', hall, { ...away, open: false }],
  ['Opening…', 'neutral', automatic, undefined],
  ['Renderer stopped (out of memory) · holding its last frame', 'warning', hall, failing('holding', 'oom')],
  ['Stopped after 3 crashes in a minute · holding its last frame', 'failure', hall, failing('crash-loop', 'crashed')],
  ['No screen: turn on NDI to send it', 'warning', { ...overNetwork, ndi: hall.ndi }, live],
  ['Live on NDI only', 'good', overNetwork, { ...live, open: false, ndi: feed }],
  ['NDI unavailable', 'failure', overNetwork, { ...live, ndi: { ...feed, error: 'The network is down' } }],
])('an output says "%s"', (text, tone, output, status, now = 0) => {
  expect(statusLine(appTranslator('en'), output, status, now)).toEqual({ text, tone });
});
