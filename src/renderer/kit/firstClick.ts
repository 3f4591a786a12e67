/**
 * For a button that adds, removes or switches: whoever clicks it twice, as people do, means it once. Who goes on clicking, as to empty a list, means
 * each click.
 */
export const firstClick =
  (action: () => unknown) =>
  ({ detail: clicks }: { detail: number }): void => {
    if (clicks !== 2) void action();
  };
