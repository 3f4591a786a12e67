import type { PageLink } from '../PageLink.ts';

/** Lets the operator choose files when the main process wants some. */
export function chooseFiles(link: PageLink): void {
  link.on('shell:choose', (id, accept, several) => {
    const input = document.createElement('input');
    const answer = async (files: readonly File[]) => {
      input.remove();
      link.send('shell:chosen', id, files.length > 0 ? await link.pathsOf(files) : []);
    };
    input.type = 'file';
    input.accept = String(accept);
    input.multiple = several === true;
    input.hidden = true;
    input.onchange = () => answer([...(input.files ?? [])]);
    input.oncancel = () => answer([]);
    // Outside of the document it could be cleared away while the operator looks for his files.
    document.documentElement.append(input);
    input.click();
  });
}
