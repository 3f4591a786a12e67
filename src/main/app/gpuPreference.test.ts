/*
 * Checks reading, writing and overriding of the graphics card choice against a real temporary
 * folder, which is removed when the test ends.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { applyGpuPreference, readGpuPreference, writeGpuPreference } from './gpuPreference.ts';

test('the chosen graphics card is remembered, a damaged choice means the best one, and the command line wins', () => {
  const folder = mkdtempSync(join(tmpdir(), 'orvella-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));

  // Nothing has been written yet, so this is the default.
  expect(readGpuPreference(folder)).toBe('high-performance');
  writeGpuPreference(folder, 'power-saving');
  expect(readGpuPreference(folder)).toBe('power-saving');
  expect(applyGpuPreference('power-saving', ['node', 'main.js'])).toBe('power-saving');
  expect(applyGpuPreference('power-saving', ['node', 'main.js', '--force_high_performance_gpu'])).toBe('high-performance');

  // An unknown value, JSON that holds no object, and a file cut off midway: the first is turned
  // down by the check, the other two throw while being read.
  for (const damaged of ['{"preference":"fast"}', 'null', '{"pref']) {
    writeFileSync(join(folder, 'gpu-preference.json'), damaged);
    expect(readGpuPreference(folder)).toBe('high-performance');
  }
});
