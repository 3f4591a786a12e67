import type { PageLink } from '../desktop/PageLink.ts';
import { IPC } from './channels.ts';
import { type Link, typedLink } from './Link.ts';
import { createOrv } from './orv.ts';
import { createOrvOutput } from './orvOutput.ts';
import { onceAMinute, reportUncaughtErrors } from './pageErrors.ts';

/** Handed to this script alone: the page's own scripts reach the main process through their one object. */
declare const pageLink: PageLink;

giveObject(typedLink(pageLink), new URL(window.location.href));

function giveObject(link: Link, address: URL): void {
  const output = /\/outputs\/(index|stage)\.html$/.test(address.pathname);
  Object.defineProperty(window, output ? 'orvOutput' : 'orv', { value: output ? createOrvOutput(link, address) : createOrv(link) });

  reportUncaughtErrors(onceAMinute((problem) => link.send(IPC.logError, problem)));
}
