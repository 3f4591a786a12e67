/*
 * Runs waveform measuring from a media address to the kept file, with the real ffmpeg on sounds it
 * makes itself and with small shell scripts where timing, exit code or exact samples matter. Bars
 * are remembered in an instance and in a file, so a second instance on the same folder sees what
 * the file alone holds. The last cases call `measurePeaks` directly, where null is an answer to
 * keep and a rejection a reason to ask again.
 */
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { findProgram } from '../../desktop/findPrograms.mjs';
import { systemClock } from '../base/clock.ts';
import { measurePeaks } from './measurePeaks.ts';
import { Waveforms } from './Waveforms.ts';

const FFMPEG = findProgram('ffmpeg') ?? '';

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'orvella-waves-'));
});
afterEach(() => rmSync(folder, { recursive: true }));

const at = (name: string) => join(folder, name);
const url = (id: string) => `orv-media://lib/${id}/`;

/** A library whose files bear their ids as names. */
function open(ffmpeg: string | null) {
  const warnings: string[] = [];
  const waveforms = new Waveforms({
    clock: systemClock,
    log: { warn: (line) => warnings.push(line) },
    ffmpeg: () => (ffmpeg === null ? null : { ffmpeg, ffprobe: ffmpeg }),
    environment: () => ({ PATH: process.env.PATH ?? '' }),
    pathOf: (id) => (id === 'unknown' ? null : at(id)),
    keptAt: (id) => at(`thumbnails/${id}.wave.json`),
  });
  return { waveforms, warnings };
}

/** Stands in for ffmpeg. */
function script(lines: string): string {
  writeFileSync(at('program'), `#!/bin/sh\n${lines}\n`, { mode: 0o755 });
  return at('program');
}

/**
 * The names have no extension to tell ffmpeg the format, so `source` carries `-f` after the
 * filter.
 */
const make = (name: string, ...source: string[]) => execFileSync(FFMPEG, ['-v', 'error', '-f', 'lavfi', '-i', ...source, at(name)]);

test('a sound is drawn as loud as it is, and known after a restart', async () => {
  make('bell', 'aevalsrc=if(lt(t\\,1)\\,0\\,sin(500*t)/2):d=2:s=8000', '-f', 'wav');
  const bars = await open(FFMPEG).waveforms.get(url('bell'));
  expect(bars).toHaveLength(600);
  // Two seconds make 100 peaks, each drawn as 6 bars, so the tone sets in at bar 300; the bars
  // near it are left out.
  expect(new Set(bars?.slice(0, 290))).toEqual(new Set([0]));
  for (const bar of bars?.slice(310) ?? []) expect(bar).toBeCloseTo(50, -1);
  // Without ffmpeg nothing can be measured, so these bars come from the kept file.
  expect(await open(null).waveforms.get(url('bell'))).toEqual(bars);
});

test('a film without sound is looked at once', async () => {
  make('film', 'color=size=16x16:duration=1', '-f', 'matroska');
  expect(await open(FFMPEG).waveforms.get(url('film'))).toBeNull();
  expect(JSON.parse(readFileSync(at('thumbnails/film.wave.json'), 'utf8'))).toEqual({ v: 1, bars: null });
});

test('a file that was still on its way is measured once it is there', async () => {
  const { waveforms } = open(FFMPEG);
  make('part', 'sine=duration=1', '-f', 'wav');
  expect(await waveforms.get(url('bell'))).toBeNull();
  renameSync(at('part'), at('bell'));
  // The null above was not remembered, or this would repeat it.
  expect(await waveforms.get(url('bell'))).toHaveLength(600);
});

test('many files are measured two at a time, each once', async () => {
  // Appends a plus at its start and a minus at its end, so the running sum of the log is the
  // number of programs at work.
  const { waveforms } = open(script(`echo + >> ${at('log')}\nsleep 0.1\nprintf '\\0\\0'\necho - >> ${at('log')}`));
  const ids = ['a', 'b', 'c', 'd', 'e'];
  for (const id of ids) writeFileSync(at(id), '');
  await Promise.all([...ids, ...ids].map((id) => waveforms.get(url(id))));
  let running = 0;
  const counts = readFileSync(at('log'), 'utf8')
    .trim()
    .split('\n')
    .map((sign) => (running += sign === '+' ? 1 : -1));
  expect([counts.length, Math.max(...counts)]).toEqual([10, 2]);
});

test('what is no library file has no waveform, and a kept one of another version is measured again', async () => {
  // The bytes 0 and 64 are the sample 16,384, half of full scale, hence the bar 50.
  const { waveforms, warnings } = open(script("printf '\\0\\100'"));
  for (const address of [url('unknown'), 'orv-media://lib/bell', 'orv-media://file/bell/a', `orv-media://lib/${'a'.repeat(65)}/`, '']) {
    expect(await waveforms.get(address)).toBeNull();
  }
  writeFileSync(at('bell'), '');
  mkdirSync(at('thumbnails'));
  writeFileSync(at('thumbnails/bell.wave.json'), '{"v":2,"bars":[1]}');
  expect(new Set(await waveforms.get(url('bell')))).toEqual(new Set([50]));
  expect(warnings).toEqual([]);
});

// `exec` puts sleep in the place of the shell; otherwise it could outlive the kill and hold the
// pipe open, and `close` would wait for it.
test.each([
  ['takes too long', 'exec sleep 9', null],
  ['cannot read the file', 'exit 1', null],
  ['is ended by somebody else', 'kill $$', 'interrupted'],
  ['ends as the computer shuts down', 'exit 255', 'interrupted'],
])('when ffmpeg %s, it is known whether to ask again', async (_how, lines, said) => {
  const peaks = measurePeaks({ ffmpeg: script(lines), file: at('bell'), environment: {}, timeoutMs: 300 });
  if (said === null) expect(await peaks).toBeNull();
  else await expect(peaks).rejects.toThrow(said);
});
