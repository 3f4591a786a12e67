/*
 * Pins which failure code the encoder's last words lead to.
 */
import { expect, test } from 'vitest';
import { describeRtmpFailure } from './describeRtmpFailure.ts';

// The first row also says "timed out", so the refusal pattern must come before the timeout one.
test.each([
  ['Connection timed out after: Connection refused', true, 'rtmp-refused'],
  ['Operation timed out', true, 'rtmp-unreachable'],
  ['publish:\nFailed', false, 'rtmp-rejected'],
  ['Error writing trailer: Broken pipe', false, 'rtmp-dropped'],
  ['', true, 'rtmp-dropped'],
  ['', false, 'rtmp-failed'],
])('a stream that ends with %j (had it been live: %s) is %s', (detail, wasLive, code) => {
  expect(describeRtmpFailure(detail, wasLive).code).toBe(code);
});
