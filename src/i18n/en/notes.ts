/**
 * Texts for turning pasted or opened sermon notes into slides. The result has a second version
 * that joins a `{warning}` on with `·`, and both versions have plural forms. The `\n` in `example`
 * lay out a sample outline; the catalog test counts line breaks and `·`, so a translation needs as
 * many of each.
 */
export const notes = {
  title: 'Slides from sermon notes',
  made: {
    one: '{count} slide from “{title}” added to the service in {seconds} s',
    other: '{count} slides from “{title}” added to the service in {seconds} s',
  },
  madeWithWarning: {
    one: '{count} slide from “{title}” added to the service in {seconds} s · {warning}',
    other: '{count} slides from “{title}” added to the service in {seconds} s · {warning}',
  },
  cloud: 'Claude reads the notes; if it cannot be reached, the outline is read here.',
  local: 'The outline is read on this computer (headings, numbered points, references).',
  openFile: 'Open a file…',
  making: 'Making slides…',
  make: 'Make slides',
  intro:
    'Paste the notes as they are. The first line becomes the title; numbered or bulleted lines become points; references become scripture slides.',
  label: 'Sermon notes',
  example:
    'Faith over fear\nText: Joshua 1:9\n\n1. God is with us — Isaiah 41:10\n2. Fear shrinks when we remember what God has done\n3. Faith takes the next step — Hebrews 11:8',
} as const;
