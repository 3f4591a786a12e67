import { type Browser, chromium } from 'playwright-core';
import { findBrowser } from '../src/desktop/findPrograms.mjs';
import type { PageServer } from '../src/desktop/PageServer.ts';

/** A browser that shows nothing, and finds the server's pages under their names. */
export const launchBrowser = ({ port }: PageServer): Promise<Browser> =>
  chromium.launch({
    executablePath: findBrowser() ?? 'chromium',
    chromiumSandbox: process.getuid?.() !== 0,
    args: [`--host-resolver-rules=MAP *.localhost:80 127.0.0.1:${port}`],
  });
