import { expect, test } from 'vitest';
import { childEnvironment } from './childEnvironment.ts';

test('a child process inherits everything but keys', () => {
  expect(childEnvironment({ PATH: '/bin', ANTHROPIC_API_KEY: 'secret', ANTHROPIC_BASE_URL: '', GONE: undefined })).toEqual({
    PATH: '/bin',
    ANTHROPIC_BASE_URL: '',
  });
});
