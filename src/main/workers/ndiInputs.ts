/*
 * Shows NDI inputs to those who ask for a view. `takeOrders` passes each view with its socket to
 * the host, which opens finders and receivers on the one shared runtime.
 */
import { systemClock } from '../base/clock.ts';
import type { NdiInputNews, NdiView } from '../video/ndi/inputOrders.ts';
import { NdiFinder } from '../video/ndi/NdiFinder.ts';
import { NdiInputHost } from '../video/ndi/NdiInputHost.ts';
import { NdiReceiver } from '../video/ndi/NdiReceiver.ts';
import { NdiRuntime } from '../video/ndi/NdiRuntime.ts';
import { takeOrders, tellMain } from '../video/takeOrders.ts';

const [library = ''] = process.argv.slice(2);
const runtime = new NdiRuntime(library);
const host = new NdiInputHost({
  clock: systemClock,
  openFinder: () => new NdiFinder(runtime.requireNdi()),
  openReceiver: (name) => new NdiReceiver(runtime.requireNdi(), name),
  tell: tellMain<NdiInputNews>,
});
takeOrders<never, NdiView>({
  // It does nothing but show them.
  order() {},
  show: (view, socket) => host.show(view, socket),
  // Finders and receivers use the runtime, so the host ends first.
  async end() {
    host.end();
    runtime.shutdownNdi();
  },
});
