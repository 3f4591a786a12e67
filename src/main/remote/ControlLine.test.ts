/*
 * Drives the text line for control apps over real sockets, on a remote that each test opens for
 * itself. A test says raw text or bytes and reads the answers from `heard`, or looks at what the
 * layers put on the screens. Answers come over the network and are polled for, while time limits
 * run on a clock that the test pushes on by hand.
 */
import { once } from 'node:events';
import { expect, test } from 'vitest';
import { onScreens } from '../../../test/onScreens.ts';
import { openRemote } from '../../../test/openRemote.ts';
import { cleanItem } from '../../shared/library/cleanItem.ts';

test('a button panel gets one answer a line, in their order, however its lines are cut and joined on the way', async () => {
  const { openLine, pin, parts } = await openRemote();
  const { say, heard } = openLine();
  // Waits for as many answers as there were lines, so that the next call starts counting at the
  // right place.
  const answersTo = async (...lines: string[]) => {
    const before = heard.length;
    say(lines.map((line) => `${line}\r\n`).join(''));
    await expect.poll(() => heard.length).toBe(before + lines.length);
    return heard.slice(before);
  };
  // The verb may be in small letters, and words after the PIN are ignored. Once the panel is let
  // in, AUTH is read as a command like others, and there is none of that name.
  expect(await answersTo('NEXT', `pin ${pin()} now`, 'AUTH again')).toEqual([
    'ERR Send AUTH <token> or PIN <pin> first',
    'OK',
    'ERR Unknown command "AUTH"',
  ]);

  const message = Buffer.from('MESSAGE   Bénédiction  à  midi \n');
  // The two bytes of é start at byte 11, so a cut at 12 leaves half a letter at the end of the
  // first packet.
  const middle = message.indexOf('é') + 1;
  say(message.subarray(0, middle));
  // The second half of the letter comes in a packet of its own.
  await expect.poll(() => heard.length).toBe(3);
  say(message.subarray(middle));
  await expect.poll(() => onScreens(parts.layers.get())).toEqual({ messages: 'Bénédiction à midi' });
  await expect.poll(() => heard.length).toBe(4);

  expect(
    await answersTo('LIVE grace 1', 'next', 'PREVIOUS please', 'LIVE soon', 'COUNTDOWN sub 30', 'clock on', 'clearlayer messages'),
  ).toEqual(Array(7).fill('OK'));
  expect(onScreens(parts.layers.get())).toMatchObject({ props: 'clock 12h' });
  // Plain objects inherit the name `constructor`, so a careless lookup in a table of commands
  // would find it. An error costs one answer and leaves the connection open for the next line.
  expect(
    await answersTo(
      'CLOCK',
      'COUNTDOWN',
      'COUNTDOWN ADD 2.5',
      'LIVE',
      'PREVIEW grace -1',
      'MESSAGE',
      'CLEARLAYER Slide',
      'LIVE gone',
      'constructor',
    ),
  ).toEqual([
    'ERR CLOCK ON or CLOCK OFF',
    'ERR COUNTDOWN PAUSE, RESUME, TOGGLE, RESTART, ADD [seconds] or SUB [seconds]',
    'ERR The seconds must be a whole number from 1',
    'ERR LIVE <itemId> [index]',
    'ERR The index must be a whole number from 0',
    'ERR MESSAGE <text>',
    'ERR Unknown layer "Slide"',
    'ERR That item is no longer in the service',
    'ERR Unknown command "constructor"',
  ]);
});

test('a line that never ends, a stranger who says nothing and one who guesses are sent away', async () => {
  const { openLine, pin, clock, orv } = await openRemote();
  const guesser = openLine();
  guesser.say('PIN 1\n'.repeat(5));
  await expect.poll(() => guesser.heard).toHaveLength(5);
  // After five misses even the right PIN gets the answer of a wrong one.
  guesser.say(`PIN ${pin()}\n`);
  await expect.poll(() => guesser.heard.at(5)).toBe('ERR Send AUTH <token> or PIN <pin> first');

  const endless = openLine();
  const ended = once(endless.socket, 'close');
  // More than the 65,536 characters that may wait for the end of their line.
  endless.say('x'.repeat(70_000));
  await ended;

  // Asks without end and reads no answer.
  const deaf = openLine();
  await once(deaf.socket, 'connect');
  deaf.socket.pause();
  deaf.say('NEXT\n'.repeat(1_000_000));
  // The guesser and the deaf one; the endless line is gone. Both are still strangers, so the
  // minute that passes next ends them.
  await expect.poll(async () => (await orv.getState()).remote.connected).toBe(2);
  clock.pass(60_000);
  await expect.poll(async () => (await orv.getState()).remote.connected).toBe(0);
});

test('a panel that does not read misses states, and then has the newest', async () => {
  const { openLine, pin, parts } = await openRemote();
  const { say, heard, socket } = openLine();
  // The second SUBSCRIBE is answered too, but adds no second listener.
  say(`PIN ${pin()}\nSUBSCRIBE\nSUBSCRIBE\n`);
  await expect.poll(() => heard).toEqual(['OK', 'OK', 'OK']);
  // Long titles make each state big, so that unread ones soon pile up.
  const headers = Array.from({ length: 200 }, (_, n) => ({ ...cleanItem({ type: 'header', title: 'x'.repeat(200) }), id: `${n}` }));
  parts.services.setItems('sunday', headers);
  socket.pause();
  const changes = 300;
  for (let change = 0; change < changes; change++) {
    parts.showFeed.changed();
    await new Promise(setImmediate);
  }
  socket.resume();

  const newest = `STATE ${JSON.stringify(parts.showFeed.get())}`;
  await expect.poll(() => heard.at(-1)).toBe(newest);
  // With every state sent there would be 303 lines: three times OK and 300 states.
  expect(heard.length).toBeLessThan(changes);
});

test('what a panel said before it left is done, and nothing more once remote control is off', async () => {
  const { openLine, pin, parts } = await openRemote();
  const message = () => onScreens(parts.layers.get()).messages;
  const leaving = openLine();
  leaving.say(`PIN ${pin()}\nMESSAGE Bye\n`);
  leaving.socket.destroySoon();
  await expect.poll(message).toBe('Bye');

  const messages = Array.from({ length: 1000 }, (_, n) => `MESSAGE ${n}\n`);
  openLine().say(`PIN ${pin()}\n${messages.join('')}`);
  while (message() === 'Bye') await new Promise(setImmediate);
  parts.apiServer.stop();
  // The command under way may still finish; the turns after it would show whether more lines are
  // taken.
  await new Promise(setImmediate);
  const last = message();
  for (let turn = 0; turn < 10; turn++) await new Promise(setImmediate);
  expect(message()).toBe(last);
});
