/** The second press of a double click leaves the keyboard where the first one has brought it, such as to the name of what it made. */
export function keepFocus(event: MouseEvent): void {
  const { target, detail: clicks } = event;
  if (clicks > 1 && target instanceof Element && target.closest('button')) event.preventDefault();
}
