/*
 * Checks that service keys are dropped, in mixed case too, while an empty value is kept.
 */
import { expect, test } from 'vitest';
import { childEnvironment } from './childEnvironment.ts';

test('a child process inherits everything but keys', () => {
  expect(childEnvironment({ PATH: '/bin', ANTHROPIC_API_KEY: 'secret', Deepgram_Api_Key: 'secret', ANTHROPIC_BASE_URL: '' })).toEqual({
    PATH: '/bin',
    ANTHROPIC_BASE_URL: '',
  });
});
