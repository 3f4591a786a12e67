/**
 * Texts for finding and deleting media that nothing uses, in two groups: files without a library
 * item, and library items without a use. The confirmation changes its pronouns and verbs with the
 * count (`It goes`, `They go`), so each form is a whole sentence. A closing `…` marks work still
 * going on, and the catalog test wants it at the end of the translations too.
 */
export const cleanup = {
  title: 'Clean up unlinked media',
  confirm: {
    one: 'Delete {count} file ({size})? It goes to the media trash, kept while a backup could still need it; empty it in Backups to free the space now.',
    other:
      'Delete {count} files ({size})? They go to the media trash, kept while a backup could still need them; empty it in Backups to free the space now.',
  },
  removed: { one: 'Removed {count} file, {size} recovered', other: 'Removed {count} files, {size} recovered' },
  recoverable: { one: '{size} recoverable from {count} file', other: '{size} recoverable from {count} files' },
  close: 'Close',
  deleting: 'Deleting…',
  deleteSelected: 'Delete selected',
  scanning: 'Looking through the media folder…',
  orphans: 'Files no library item uses ({count})',
  orphansHint: 'Left behind by removed or undone imports. Safe to delete.',
  none: 'None.',
  unused: 'Library media nothing uses ({count})',
  unusedHint: 'In the library, but not in any service, theme or presentation, and not the logo. Tick the ones to delete.',
} as const;
