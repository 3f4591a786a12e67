/** What captions can be translated into, beside the English of the preacher. */
export const CAPTION_LANGUAGES = ['es', 'fr', 'pt', 'ar', 'hi', 'yo', 'ig', 'ha'] as const;
export type CaptionLanguage = (typeof CAPTION_LANGUAGES)[number];
