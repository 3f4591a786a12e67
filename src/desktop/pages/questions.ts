import type { Question } from '../desktop.ts';
import type { PageLink } from '../PageLink.ts';
import style from './questions.css?inline';

/** Shows what the main process asks, in a dialog that keeps its keys to itself. */
export function answerQuestions(link: PageLink): void {
  const open = new Set<unknown>();
  const keepKeys = (event: Event) => {
    if (open.size > 0) event.stopImmediatePropagation();
  };
  for (const kind of ['keydown', 'keypress', 'keyup']) addEventListener(kind, keepKeys, { capture: true });

  link.on('shell:question', (id, asked) => {
    // Asked again when the page says that it is ready.
    if (open.has(id)) return;
    open.add(id);
    // biome-ignore lint/plugin: only the shell sends on this channel
    show(asked as Question, (button) => {
      open.delete(id);
      link.send('shell:answer', id, button);
    });
  });
  link.send('shell:ready');
}

function show(question: Question, answer: (button: number) => void): void {
  const host = document.createElement('div');
  const root = host.attachShadow({ mode: 'closed' });
  const dialog = element('dialog', '');
  dialog.className = question.kind;
  dialog.setAttribute('role', 'alertdialog');
  dialog.ariaLabel = question.title;

  const close = (button: number) => {
    host.remove();
    answer(button);
  };
  const buttons = element('footer', '');
  for (const [place, label] of question.buttons.entries()) {
    const button = element('button', label);
    button.type = 'button';
    button.onclick = () => close(place);
    buttons.append(button);
  }
  dialog.oncancel = (event) => {
    event.preventDefault();
    close(question.dismissed);
  };
  dialog.append(element('h1', question.message), element('p', question.detail ?? ''), buttons);
  root.append(element('style', style), dialog);
  document.documentElement.append(host);
  dialog.showModal();
  buttons.querySelectorAll('button')[question.preset]?.focus();
}

function element<K extends keyof HTMLElementTagNameMap>(name: K, text: string): HTMLElementTagNameMap[K] {
  const made = document.createElement(name);
  made.textContent = text;
  return made;
}
