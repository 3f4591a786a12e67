/** For a button that adds, removes or switches: whoever clicks it twice, as people do, means it once. Keys say that they click no times. */
export const firstClick =
  (action: () => unknown) =>
  ({ detail: clicks }: { detail: number }): void => {
    if (clicks < 2) void action();
  };
