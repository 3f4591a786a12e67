/** The stylesheets name a font by its file; the files come from the font packages. */
export const FONT_FILES = { find: /^fonts\/((inter-tight|fraunces|jetbrains-mono)-.+)$/, replacement: '@fontsource-variable/$2/files/$1' };
