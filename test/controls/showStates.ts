/** What the mouse and the keyboard do to a control, and the mark by which this page shows it. */
const STATES = [
  [/:hover/g, 'hover'],
  [/:active/g, 'pressed'],
  [/:focus(?:-visible|-within)?/g, 'focus'],
] as const;

/** Each rule for such a state holds for its mark as well: the page shows what the stylesheets say, not a copy of it. */
export function showStates(): void {
  const withMarks = (selector: string) =>
    STATES.reduce((made, [state, mark]) => made.replace(state, (found) => `:is(${found}, [data-show='${mark}'])`), selector);
  for (const sheet of document.styleSheets) {
    for (const rule of sheet.cssRules) if (rule instanceof CSSStyleRule) rule.selectorText = withMarks(rule.selectorText);
  }
}
