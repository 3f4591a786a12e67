/** What the mouse and the keyboard do to a control, and the mark by which this page shows it. */
const STATES = [
  [/:hover/g, '[data-show~="hover"]'],
  [/:active/g, '[data-show~="pressed"]'],
  [/:focus(?:-visible|-within)?/g, '[data-show~="focus"]'],
] as const;

/** Each rule for such a state gets a twin for its mark: the page shows what the stylesheets say, not a copy of it. */
export function showStates(): void {
  for (const sheet of document.styleSheets) {
    for (let index = sheet.cssRules.length - 1; index >= 0; index--) {
      const rule = sheet.cssRules[index];
      if (!(rule instanceof CSSStyleRule)) continue;
      const marked = STATES.reduce((selector, [state, mark]) => selector.replace(state, mark), rule.selectorText);
      if (marked !== rule.selectorText) sheet.insertRule(`${marked} { ${rule.style.cssText} }`, index + 1);
    }
  }
}
