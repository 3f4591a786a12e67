import type { ThemeDef } from '../../../shared/library/themes.ts';

/** With that picture under the words, or without any. */
export const withPicture = <Theme extends ThemeDef>({ graphic: _, ...theme }: Theme, mediaId: string | null) => ({
  ...theme,
  ...(mediaId !== null && { graphic: { mediaId } }),
});
