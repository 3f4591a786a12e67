/*
 * Checks the program from outside, on the X displays that openBooth sets up. Depending on the
 * test, the evidence is the picture on a display, what a window tells the X server, or what
 * remains after a process was ended by force. Every test has a booth of its own, since some of
 * them kill parts of it.
 */
import { once } from 'node:events';
import { expect, test } from 'vitest';
import { joinXServer } from '../../src/desktop/joinXServer.ts';
import { windowsTitled } from '../../src/desktop/xWindows.ts';
import { openBooth } from '../openBooth.ts';
import { GROUND } from '../rig/judge.ts';
import { showText } from '../showText.ts';

test('a typed line stands on the second display, and a second start only brings the studio to the front', async () => {
  const booth = await openBooth({ displays: 2 });
  const screen = await booth.displays.watch(1);
  // Black means that the output already covers the display; the typed line has something to appear
  // on.
  await screen.shown('#000000');

  await showText(booth.studio, 'Be Thou my vision');
  await screen.showsSome('#ffffff');

  const second = booth.start();
  let said = '';
  second.stdout.on('data', (text) => {
    said += text;
  });
  // 'close' comes after the output streams have ended, unlike 'exit', so `said` is complete by
  // then.
  const [exitCode] = await once(second, 'close');
  expect([exitCode, said]).toEqual([0, 'Orvella is already running\n']);
  expect(booth.log()).not.toContain(' ERROR ');
  // The first start alone has logged itself; the second ended before it came that far.
  expect(booth.log().match(/ starting /g)).toHaveLength(1);
});

test('an output that fills its display is not in the taskbar', async () => {
  const { displays } = await openBooth({ displays: 2 });
  const x = await joinXServer(displays.display);
  const skipTaskbar = await x.atom('_NET_WM_STATE_SKIP_TASKBAR');
  const states = async () => {
    // While no window has this title yet, the root window is asked instead. Its list does not hold
    // the atom, so the poll tries again rather than failing.
    const [window = x.root] = await windowsTitled(x, 'Main projector · Orvella');
    return x.list(window, await x.atom('_NET_WM_STATE'));
  };
  await expect.poll(states).toContain(skipTaskbar);
  await x.leave();
});

test('the dialog for files says what they are for', async () => {
  const { studio, displays } = await openBooth({ displays: 1 });
  await studio.getByRole('tab', { name: 'Media' }).click();
  await studio.getByRole('button', { name: 'Add files…' }).click();
  // The dialog belongs to the desktop and not to the page, so it is looked for by its title at the
  // X server.
  const x = await joinXServer(displays.display);
  await expect.poll(() => windowsTitled(x, 'Add media to the library')).toHaveLength(1);
  await x.leave();
});

test('when the main process is killed, no browser stays behind', async () => {
  const booth = await openBooth({ displays: 2 });
  const screen = await booth.displays.watch(1);
  await screen.shown('#000000');
  // SIGKILL cannot be caught, so nothing in the main process gets to tidy up; the display has to
  // become free without its help.
  booth.program.kill('SIGKILL');
  await screen.shown(GROUND);
});

test('when the graphics process ends, the operator sees again what is live', async () => {
  const { studio } = await openBooth({ displays: 1 });
  await showText(studio, 'Be Thou my vision');
  const monitor = studio.getByRole('img', { name: 'Live output' });
  const brightest = () =>
    monitor.evaluate((canvas: HTMLCanvasElement) => {
      const { data } = canvas.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height) ?? {};
      // Every fourth byte is the opacity and is left out. An opaque black pixel, 0 0 0 255, would
      // otherwise count as 255 and pass for white.
      return data?.reduce((most, value, at) => (at % 4 === 3 ? most : Math.max(most, value)), 0);
    });
  await expect.poll(brightest).toBe(255);

  // The listener is sent off before the crash and awaited after it; set up later, it could miss
  // the event.
  const lost = monitor.evaluate((canvas) => new Promise((resolve) => canvas.addEventListener('contextlost', resolve, { once: true })));
  // The crash command belongs to the browser as a whole, so it needs a session with the browser
  // instead of the page.
  const browser = await studio.context().browser()?.newBrowserCDPSession();
  await browser?.send('Browser.crashGpuProcess');
  await lost;
  await expect.poll(brightest, { timeout: 10_000 }).toBe(255);
});
