/** What captions can be translated into, beside the English of the preacher. */
export const CAPTION_LANGUAGES = ['es', 'fr', 'pt', 'ar', 'hi', 'yo', 'ig', 'ha'] as const;
export type CaptionLanguage = (typeof CAPTION_LANGUAGES)[number];

/** Each in its own script, for whoever reads no other. */
export const CAPTION_LANGUAGE_NAMES: Readonly<Record<CaptionLanguage | 'en', string>> = {
  en: 'English',
  es: 'Español',
  fr: 'Français',
  pt: 'Português',
  ar: 'العربية',
  hi: 'हिन्दी',
  yo: 'Yorùbá',
  ig: 'Igbo',
  ha: 'Hausa',
};

/** Words of the sermon as the screens show them. */
export interface CaptionLine {
  /** The same as before: better heard by now. */
  id: string;
  text: string;
  /** It will not change any more. */
  final: boolean;
  /** When the words ended, in ms since 1970. */
  heardAt: number;
  translations: Partial<Record<CaptionLanguage, string>>;
}
