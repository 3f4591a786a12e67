import { availableParallelism } from 'node:os';
import { defineConfig } from 'vitest/config';

// Far more than a user would wait, and enough on a busy computer.
const expect = { poll: { timeout: 10_000 } } as const;

/** The whole program, with browsers. */
const program = {
  pool: 'forks',
  testTimeout: 60_000,
  hookTimeout: 60_000,
  expect,
} as const;

export default defineConfig({
  test: {
    projects: [
      // Some wait for a process, which takes its time on a busy computer.
      { test: { name: 'parts', include: ['src/**/*.test.{ts,tsx}'], pool: 'threads', isolate: false, testTimeout: 20_000, expect } },
      {
        test: {
          ...program,
          name: 'studio',
          include: ['test/*.test.ts'],
          // More of them only take the processor from each other.
          maxWorkers: Math.ceil(availableParallelism() / 3),
          sequence: { groupOrder: 1 },
        },
      },
      // Those that have displays, or measure time.
      { test: { ...program, name: 'alone', include: ['test/alone/*.test.ts'], maxWorkers: 1, sequence: { groupOrder: 2 } } },
    ],
  },
});
