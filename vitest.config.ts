import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    projects: [
      { test: { name: 'parts', include: ['src/**/*.test.{ts,tsx}'], pool: 'threads', isolate: false } },
      // Browsers and displays: one file at a time, each with processes of its own.
      {
        test: {
          name: 'program',
          include: ['test/**/*.test.ts'],
          pool: 'forks',
          fileParallelism: false,
          testTimeout: 60_000,
          hookTimeout: 60_000,
          // Far more than a user would wait, and enough on a busy computer.
          expect: { poll: { timeout: 10_000 } },
        },
      },
    ],
  },
});
