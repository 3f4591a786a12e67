import { availableParallelism } from 'node:os';
import { defineConfig } from 'vitest/config';

/** Each file has a process of its own, and most have a browser. */
const program = {
  pool: 'forks',
  testTimeout: 60_000,
  hookTimeout: 60_000,
  // Far more than a user would wait, and enough on a busy computer.
  expect: { poll: { timeout: 10_000 } },
} as const;

/** What opens displays or measures time. */
const alone = [
  ...['bibles', 'booth', 'files', 'firstService', 'outputPage', 'screens', 'shell', 'system'].map((name) => `test/${name}.test.ts`),
  'test/rig/*.test.ts',
];

// One lane after the other.
export default defineConfig({
  test: {
    projects: [
      { test: { name: 'parts', include: ['src/**/*.test.{ts,tsx}'], pool: 'threads', isolate: false } },
      {
        test: {
          ...program,
          name: 'together',
          include: ['test/**/*.test.ts'],
          exclude: alone,
          // More of them only take the processor from each other.
          maxWorkers: Math.ceil(availableParallelism() / 3),
          sequence: { groupOrder: 1 },
        },
      },
      { test: { ...program, name: 'alone', include: alone, maxWorkers: 1, sequence: { groupOrder: 2 } } },
    ],
  },
});
