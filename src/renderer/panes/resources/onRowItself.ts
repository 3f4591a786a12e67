/** False for a click on a control inside of the row: that has a meaning of its own. */
export function onRowItself({ target, currentTarget }: { target: EventTarget; currentTarget: EventTarget }): boolean {
  const control = target instanceof Element && target.closest('button, a, input, select, textarea');
  return !control || control === currentTarget;
}
