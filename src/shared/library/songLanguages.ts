/** The languages into which lyrics can be translated, with their English names; the first one is chosen at the start. */
export const SONG_LANGUAGES: ReadonlyMap<string, string> = new Map([
  ['yo', 'Yoruba'],
  ['ig', 'Igbo'],
  ['ha', 'Hausa'],
  ['fr', 'French'],
  ['es', 'Spanish'],
  ['pt', 'Portuguese'],
  ['sw', 'Swahili'],
  ['tw', 'Twi'],
  ['ar', 'Arabic'],
  ['zh', 'Chinese (Simplified)'],
  ['de', 'German'],
  ['en', 'English'],
]);
