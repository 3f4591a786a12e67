/**
 * Texts for the list of shortcuts; the footer takes its key names through `{tab}` and `{enter}`.
 */
export const shortcuts = {
  title: 'Keyboard shortcuts',
  footer: 'Everything in the studio works from the keyboard: {tab} moves between controls, {enter} presses them.',
  close: 'Close',
  region: 'All shortcuts; arrow keys scroll',
  keys: 'Keys',
  does: 'Does',
  or: 'or',
  click: 'click',
} as const;
