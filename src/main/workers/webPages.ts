/*
 * Runs the browser that holds the web pages, and puts a `WebPageHost` between it and the main
 * process: orders come in through `takeOrders`, news goes out through `tellMain`.
 */
import { CaptureBrowser } from '../../desktop/capture/CaptureBrowser.ts';
import { childEnvironment } from '../../desktop/childEnvironment.ts';
import { findBrowser } from '../../desktop/findPrograms.mjs';
import { PAGE_HEIGHT, PAGE_WIDTH } from '../../shared/video/browserInput.ts';
import { systemClock } from '../base/clock.ts';
import { takeOrders, tellMain } from '../video/takeOrders.ts';
import { WebPageHost } from '../video/WebPageHost.ts';
import type { WebNews } from '../video/webOrders.ts';

const [profile = '', extension = ''] = process.argv.slice(2);
const program = findBrowser();
// Without a browser the process fails here, before it takes any order.
if (!program) throw new Error('No browser is installed here');
const browser = new CaptureBrowser({
  program,
  profile,
  extension,
  environment: childEnvironment(process.env),
  size: { width: PAGE_WIDTH, height: PAGE_HEIGHT },
  // The end of the browser is raised as an error, not passed on as news.
  onEnd(why) {
    throw new Error(why);
  },
});
takeOrders(new WebPageHost({ browser, clock: systemClock, tell: tellMain<WebNews> }));
