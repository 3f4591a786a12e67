/*
 * Sends pictures from NDI senders to receivers over a small library that is compiled for the test,
 * and checks what arrives, what is refused and how errors read. The tests with pictures open a
 * network, in which one runtime serves all senders, receivers and the finder. Whatever is made
 * there is closed when the test ends, before the runtime itself is shut down.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { appTranslator } from '../src/i18n/appTranslator.ts';
import type { Locale } from '../src/i18n/locales.ts';
import { sayError } from '../src/i18n/said.ts';
import { NdiFinder } from '../src/main/video/ndi/NdiFinder.ts';
import { NdiReceiver } from '../src/main/video/ndi/NdiReceiver.ts';
import { NdiRuntime } from '../src/main/video/ndi/NdiRuntime.ts';
import { NdiSender } from '../src/main/video/ndi/NdiSender.ts';
import { buildNdi } from './ndi/buildNdi.ts';
import { emptyFolder } from './startProgram.ts';

function openNetwork() {
  const runtime = new NdiRuntime(buildNdi(emptyFolder()));
  const ndi = runtime.requireNdi();
  const open: { close(): void }[] = [];
  // Notes what is made so that it is closed at the end, also when a test fails halfway, and hands
  // it back with its own type.
  const kept = <T extends { close(): void }>(made: T): T => {
    open.push(made);
    return made;
  };
  onTestFinished(() => {
    // The order matters: senders, receivers and the finder all use the library, so the runtime
    // goes last. Some are closed by a test already, and are closed here once more.
    for (const made of open) made.close();
    runtime.shutdownNdi();
  });
  return {
    ndi,
    sender: (name: string) => kept(new NdiSender(ndi, name)),
    receiver: (name: string) => kept(new NdiReceiver(ndi, name)),
    finder: kept(new NdiFinder(ndi)),
  };
}

/** Every byte is another one than in the picture before. */
const picture = (width: number, height: number, stride: number, start: number) => ({
  ...{ width, height, stride, fps: 29.97 },
  data: Uint8Array.from({ length: stride * height }, (_, i) => i * 7 + start),
});

test('a picture that is sent is found on the network and comes unchanged, at every size and with bytes between its rows', () => {
  const { sender, receiver, finder } = openNetwork();
  const hall = sender('Hall');
  sender('Stage');
  const names = finder.sources().map(({ name }) => name);
  // Sorted, because the finder promises no order.
  expect(names.sort()).toEqual(['BOOTH (Hall)', 'BOOTH (Stage)']);

  const watcher = receiver('BOOTH (Hall)');
  // Nothing has been sent yet, so both captures are empty, but each side already counts the other
  // as connected.
  expect([watcher.capture(), watcher.capture(), watcher.connections(), hall.connections()]).toEqual([null, null, 1, 1]);
  // A pixel takes 4 bytes, so a row of 64 needs 256; a stride of 272 leaves 16 bytes between the
  // rows. The last argument shifts all bytes, so an old picture cannot pass for a new one.
  const pictures = [
    picture(64, 36, 256, 1),
    picture(64, 36, 256, 2),
    picture(64, 36, 256, 3),
    picture(64, 36, 272, 4),
    picture(32, 18, 128, 5),
  ];
  for (const sent of pictures) {
    hall.send(sent);
    const { width, height, stride, data } = sent;
    // The rate 29.97 comes back as the exact fraction 30000 / 1001, which is 29.97003.
    expect(watcher.capture(1000)).toEqual({ width, height, stride, data, fourCC: 'BGRA', timestamp: null, fps: 30_000 / 1001 });
  }
  expect(watcher.capture()).toBeNull();

  watcher.close();
  expect(hall.connections()).toBe(0);
  hall.close();
  hall.close();
  // Closing twice does no harm, a closed end counts 0 connections, and only "Stage" is left on the
  // network.
  expect([hall.connections(), watcher.connections(), finder.sources().length]).toEqual([0, 0, 1]);
  expect(() => hall.send(picture(2, 2, 8, 0))).toThrow('The NDI output "Hall" is closed.');
  expect(() => watcher.capture()).toThrow('The NDI receiver for "BOOTH (Hall)" is closed.');
});

test('what is no picture is refused before the library sees it', () => {
  const hall = openNetwork().sender('Hall');
  // The good picture holds 2 rows of 16 bytes, 32 in all. Each line below spoils one value: at a
  // height of 3, for example, 48 bytes would be needed.
  const good = picture(4, 2, 16, 0);
  expect(() => hall.send({ ...good, width: 4.5 })).toThrow('An NDI frame needs a whole-pixel size, not 4.5×2.');
  expect(() => hall.send({ ...good, stride: 15 })).toThrow('An NDI BGRA frame 4 pixels wide needs a stride of at least 16 bytes, not 15.');
  expect(() => hall.send({ ...good, height: 3 })).toThrow('The NDI frame holds 32 bytes; 4×3 at stride 16 needs 48.');
  expect(() => hall.send({ ...good, fps: 0 })).toThrow('An NDI frame rate must be a positive number, not 0.');
});

test('a received picture is given back to the library also when it cannot be read', () => {
  const { ndi, sender, receiver } = openNetwork();
  const hall = sender('Hall');
  const watcher = receiver('BOOTH (Hall)');
  watcher.capture();
  // The real function is kept and put back, so the second picture shows that the receiver still
  // works after a failed copy.
  const { copyBytes } = ndi;
  ndi.copyBytes = () => {
    throw new Error('No memory');
  };
  hall.send(picture(4, 2, 16, 0));
  expect(() => watcher.capture()).toThrow('No memory');
  ndi.copyBytes = copyBytes;
  hall.send(picture(4, 2, 16, 1));
  expect(watcher.capture()).toMatchObject({ width: 4 });
});

test('who is refused by the library hears it with the name', () => {
  const { sender, receiver } = openNetwork();
  expect(() => sender('refused')).toThrow('Could not start the NDI output "refused".');
  expect(() => receiver('refused')).toThrow('Could not connect to the NDI source "refused".');
  expect(() => receiver('')).toThrow('An NDI receiver needs the name of a source.');
});

test('why the library cannot be used is told in the language of who reads it', () => {
  const notALibrary = join(emptyFolder(), 'libndi.so');
  writeFileSync(notALibrary, 'words');
  // Answers the message as a reader of that language gets it. The path differs on each run and is
  // replaced by FILE; undefined comes back if nothing was thrown.
  const reasonOf = (file: string, locale: Locale) => {
    try {
      new NdiRuntime(file).requireNdi();
    } catch (error) {
      return sayError(error, appTranslator(locale)).replace(file, 'FILE');
    }
  };
  const old = buildNdi(emptyFolder(), 'OLD_CPU');
  expect(reasonOf(old, 'en')).toBe(
    "The NDI runtime at FILE could not be used: This computer's processor is too old for NDI (it needs SSE4.2).",
  );
  const es = appTranslator('es');
  expect(reasonOf(old, 'es')).toBe(es('broadcastMain.ndiUnusable', { path: 'FILE', reason: es('broadcastMain.ndiOldCpu') }));
  expect(reasonOf(buildNdi(emptyFolder(), 'WILL_NOT_START'), 'en')).toMatch(/: The NDI runtime would not start on this computer\.$/);
  // The rest of this message comes from the system's loader, so only its beginning is fixed.
  expect(reasonOf(notALibrary, 'en')).toMatch(/^The NDI runtime at FILE could not be used: .+/);
});
