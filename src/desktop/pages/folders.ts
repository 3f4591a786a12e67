import type { FolderWords } from '../desktop.ts';
import type { Folder, FolderDialog } from '../folders.ts';
import type { PageLink } from '../PageLink.ts';
import { button, type Dialogs, element } from './Dialogs.ts';

/** Lets the operator choose a folder, or a name for a file in it, when the main process wants one. */
export function chooseFolders(link: PageLink, dialogs: Dialogs): void {
  link.on('shell:chooseFolder', (id, asked) => {
    // biome-ignore lint/plugin: only the shell sends on this channel
    browse(asked as FolderDialog, link, dialogs, (chosen) => link.send('shell:chosen', id, chosen));
  });
}

function browse(
  { title, words, places, name, folder }: FolderDialog,
  link: PageLink,
  dialogs: Dialogs,
  answer: (chosen: string[]) => void,
) {
  let here = folder;
  const path = element('output', '');
  const problem = element('p', '');
  problem.setAttribute('role', 'alert');
  const above = button('↑', () => here.above && look(here.above));
  above.ariaLabel = above.title = words.above;

  const list = element('select', '');
  list.size = 12;
  list.ariaLabel = title;
  const enter = () => list.value && look(list.value);
  list.ondblclick = enter;
  /** One that is marked in the list, else the one that is looked into. */
  const chosen = () => list.value || here.path;
  list.onchange = () => {
    path.textContent = chosen();
  };

  const made = field(words.newFolder);
  const making = form([made], async () => {
    if (await go('shell:makeFolder', here.path, made.value)) making.hidden = true;
  });
  making.hidden = true;

  const file = name === null ? null : field(words.fileName, name);
  const choose = () => {
    if (file && !file.reportValidity()) return;
    const at = chosen();
    close();
    answer(file ? [at, file.value] : [at]);
  };
  const cancel = () => {
    close();
    answer([]);
  };

  function show(next: Folder): void {
    here = next;
    path.textContent = next.path;
    problem.textContent = '';
    above.disabled = next.above === null;
    list.replaceChildren(...next.folders.map(({ name, path }) => new Option(name, path)));
    list.focus();
  }

  /** False when the system refused; the operator then reads why. */
  async function go(channel: 'shell:readFolder' | 'shell:makeFolder', ...where: string[]): Promise<boolean> {
    try {
      // biome-ignore lint/plugin: only the shell answers on these channels
      show((await link.call(channel, ...where)) as Folder);
      return true;
    } catch (error) {
      problem.textContent = error instanceof Error ? error.message : String(error);
      return false;
    }
  }
  const look = (where: string) => go('shell:readFolder', where);

  const top = element('nav', '');
  top.append(...places.map((place) => button(place.name, () => look(place.path))));
  const where = element('header', '');
  where.append(above, path);
  const foot = element('footer', '');
  foot.append(newFolderButton(words, making, made), button(words.cancel, cancel), button(file ? words.save : words.choose, choose));

  const dialog = element('dialog', '');
  dialog.className = 'folders';
  // A list sends its form off by Enter only where the form has a button.
  const send = element('button', '');
  send.hidden = true;
  dialog.append(
    element('h1', title),
    top,
    where,
    form([list, send], enter),
    making,
    ...(file ? [form([file], choose)] : []),
    problem,
    foot,
  );
  const close = dialogs.show(dialog, cancel);
  show(folder);
}

function newFolderButton({ newFolder }: FolderWords, making: HTMLFormElement, name: HTMLInputElement): HTMLButtonElement {
  return button(newFolder, () => {
    making.hidden = false;
    name.value = '';
    name.focus();
  });
}

function field(label: string, value = ''): HTMLInputElement {
  const input = element('input', '');
  input.ariaLabel = input.placeholder = label;
  input.required = true;
  input.value = value;
  return input;
}

function form(parts: HTMLElement[], send: () => void): HTMLFormElement {
  const made = element('form', '');
  made.onsubmit = (event) => {
    event.preventDefault();
    send();
  };
  made.append(...parts);
  return made;
}
