/**
 * Texts for Preview: a click or a drop fills it, while a double-click goes straight to Live.
 */
export const preview = {
  label: 'Preview',
  goLive: 'Go live',
  goLiveHint: 'Send to Live ({key})',
  dropHere: 'Drop to put it in Preview',
  empty: 'Click a service item or a resource to preview it here. Double-click sends it straight to Live.',
  slide: 'Preview slide',
} as const;
