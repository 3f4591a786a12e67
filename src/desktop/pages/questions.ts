/*
 * Turns each question from the link into a modal dialog and sends back the position of the chosen
 * button, counted from 0. The ids of unanswered questions are kept, so that a repeated one opens
 * no second dialog.
 */
import type { Question } from '../desktop.ts';
import type { PageLink } from '../PageLink.ts';
import { button, type Dialogs, element } from './Dialogs.ts';

/** Shows what the main process asks. */
export function answerQuestions(link: PageLink, dialogs: Dialogs): void {
  const open = new Set<unknown>();
  link.on('shell:question', (id, asked) => {
    // Asked again when the page says that it is ready.
    if (open.has(id)) return;
    open.add(id);
    // biome-ignore lint/plugin: only the shell sends on this channel
    show(asked as Question, dialogs, (button) => {
      open.delete(id);
      link.send('shell:answer', id, button);
    });
  });
  link.send('shell:ready');
}

function show(question: Question, dialogs: Dialogs, answer: (button: number) => void): void {
  const dialog = element('dialog', '');
  dialog.className = question.kind;
  dialog.setAttribute('role', 'alertdialog');
  dialog.ariaLabel = question.title;

  const choose = (place: number) => {
    close();
    answer(place);
  };
  const buttons = element('footer', '');
  buttons.append(...question.buttons.map((label, place) => button(label, () => choose(place))));
  dialog.append(element('h1', question.message), element('p', question.detail ?? ''), buttons);
  // Escape counts as a button: with three buttons and dismissed at 2, it answers 2 like the last
  // one.
  const close = dialogs.show(dialog, () => choose(question.dismissed));
  // Comes after showing, since showModal sets the focus itself.
  buttons.querySelectorAll('button')[question.preset]?.focus();
}
