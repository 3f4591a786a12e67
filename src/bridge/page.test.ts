import { expect, onTestFinished, test, vi } from 'vitest';

test.each([
  ['orv', 'http://studio.localhost/key/index.html'],
  ['orvOutput', 'http://o-main.localhost/key/outputs/index.html?output=main'],
])('%s is all that a page has, its scripts cannot change it, and its errors are reported', async (name, href) => {
  const sent: unknown[][] = [];
  const window = Object.assign(new EventTarget(), { location: { href } });
  onTestFinished(() => void vi.unstubAllGlobals());
  vi.stubGlobal('window', window);
  vi.stubGlobal('document', null);
  vi.stubGlobal('addEventListener', window.addEventListener.bind(window));
  vi.stubGlobal('pageLink', { send: (...message: unknown[]) => sent.push(message) });
  vi.resetModules();
  await import('./page.ts');

  expect(Object.getOwnPropertyNames(window)).toEqual(['location', name]);
  expect(() => Object.assign(window, { [name]: null })).toThrow(TypeError);
  expect(() => Object.assign(Reflect.get(window, name), { logError: null })).toThrow(TypeError);

  window.dispatchEvent(Object.assign(new Event('error'), { message: 'Oops', filename: 'main.js', lineno: 7, colno: 3 }));
  window.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason: 'gone' }));
  expect(sent).toEqual([
    ['orv:log:error', 'Uncaught Oops at main.js:7:3'],
    ['orv:log:error', 'Unhandled rejection: gone'],
  ]);
});
