import { SOCKET_LOST } from '../frames.ts';
import type { PageLink } from '../PageLink.ts';
import { Dialogs } from './Dialogs.ts';
import { chooseFiles } from './files.ts';
import { chooseFolders } from './folders.ts';
import { keepBrowserKeysOut, keepEveryKey } from './keys.ts';
import { holdLifeline } from './lifeline.ts';
import { openLink } from './link.ts';
import { drawMenu } from './menu.ts';
import { answerQuestions } from './questions.ts';
import { askBeforeClosing, stayHere } from './stayHere.ts';

export interface Start {
  /** First part of the path of every page of this run. */
  key: string;
  /** Name of the function by which a page can speak to the browser's owner before it has a socket. */
  binding: string;
  development: boolean;
}

/**
 * Runs before all other scripts, in every frame that the browser opens. Only the program's own pages get a link to the main process, and
 * only the script that called this can hand it on.
 */
export function start({ key, binding, development }: Start): PageLink | null {
  const tell: unknown = Reflect.get(globalThis, binding);
  Reflect.deleteProperty(globalThis, binding);
  const [name = '', ...rest] = location.hostname.split('.');
  if (rest.join() !== 'localhost' || !location.pathname.startsWith(`/${key}/`) || typeof tell !== 'function') return null;

  stayHere();
  const forOperator = name === 'studio' || name === 'ask';
  if (!forOperator) keepEveryKey();
  // The page around an output's page only holds it; it has nothing to say.
  if (name.startsWith('w-')) return null;
  if (name.startsWith('o-')) holdLifeline();

  const token = crypto.randomUUID();
  const link = openLink(`ws://${location.host}/${key}/socket?${token}`, () => tell(SOCKET_LOST));
  tell(token);
  if (!forOperator) return link;

  const dialogs = new Dialogs();
  if (name === 'studio') {
    chooseFiles(link);
    chooseFolders(link, dialogs);
    drawMenu(link);
    askBeforeClosing();
  }
  // Behind the menu, which has keys among those.
  keepBrowserKeysOut(development);
  // Says that the page is ready for what waits for it.
  answerQuestions(link, dialogs);
  return name === 'ask' ? null : link;
}
