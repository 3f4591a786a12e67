import { IncomingMessage } from 'node:http';
import { Socket } from 'node:net';
import { type WebSocket, WebSocketServer } from 'ws';
import type { FromPictures, ToPictures } from './PictureProcess.ts';

export interface OrderTaker<Order, View> {
  order(order: Order): void;
  /** A page wants to see this; its pictures go to the socket. */
  show(view: View, socket: WebSocket): void;
  /** The program ends, or has no use for it any more. */
  end(): Promise<void>;
}

/** In the process that `PictureProcess` has started. */
export function takeOrders<Order, View>(taker: OrderTaker<Order, View>): void {
  const server = new WebSocketServer({ noServer: true, perMessageDeflate: false, maxPayload: 1024 });
  process.on('message', (message, socket) => {
    // biome-ignore lint/plugin: nobody but the main process tells it anything
    const told = message as ToPictures<Order, View>;
    if ('order' in told) return taker.order(told.order);
    // Without a socket the page has gone while it was handed over.
    if (!(socket instanceof Socket)) return;
    const request = Object.assign(new IncomingMessage(socket), { method: 'GET', headers: told.headers });
    server.handleUpgrade(request, socket, Buffer.alloc(0), (opened) => {
      opened.on('error', () => opened.terminate());
      taker.show(told.view, opened);
    });
  });
  const end = () => void taker.end().finally(() => process.exit());
  // It may have been given up while it still started.
  if (process.connected) process.on('disconnect', end);
  else end();
  process.on('uncaughtException', (error) => {
    const failed: FromPictures<never> = { failed: error.stack ?? error.message };
    if (process.connected) process.send?.(failed, () => process.exit(1));
    else process.exit(1);
  });
}

export function tellMain<News>(news: News): void {
  const message: FromPictures<News> = { news };
  if (process.connected) process.send?.(message);
}
