import { once } from 'node:events';
import { createServer } from 'node:net';

/** The first of three free ports in a row, as remote control needs them. */
export async function freePorts(): Promise<number> {
  // Above them lie those that the system gives to whoever calls another computer.
  const first = 20_000 + 3 * Math.floor(Math.random() * 4000);
  const probes = [first, first + 1, first + 2].map((port) => createServer().listen(port));
  const free = await Promise.all(probes.map((probe) => once(probe, 'listening'))).then(
    () => true,
    () => false,
  );
  for (const probe of probes) probe.close();
  return free ? first : freePorts();
}
