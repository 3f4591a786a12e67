import { AUDIO_RATE } from '../../../shared/listening/microphone.ts';

const DEEPGRAM_PARAMS = {
  model: 'nova-3',
  language: 'en',
  encoding: 'linear16',
  sample_rate: String(AUDIO_RATE),
  interim_results: 'true',
  smart_format: 'true',
  endpointing: '300',
};

/** Names of books that are easily misheard. */
const DEEPGRAM_KEYTERMS = [
  ...['Genesis', 'Leviticus', 'Deuteronomy', 'Nehemiah', 'Ecclesiastes', 'Song of Solomon', 'Lamentations', 'Ezekiel', 'Isaiah'],
  ...['Jeremiah', 'Obadiah', 'Habakkuk', 'Zephaniah', 'Haggai', 'Zechariah', 'Malachi', 'Chronicles', 'Psalms', 'Proverbs'],
  ...['Corinthians', 'Galatians', 'Ephesians', 'Philippians', 'Colossians', 'Thessalonians', 'Philemon', 'Hebrews', 'Revelation'],
];

/** What cloud speech is asked for. `address` may bring words of its own to listen for, and more that the service knows. */
export function listenUrl(address: string): string {
  const url = new URL(address);
  for (const [name, value] of Object.entries(DEEPGRAM_PARAMS)) url.searchParams.set(name, value);
  if (!url.searchParams.has('keyterm')) for (const term of DEEPGRAM_KEYTERMS) url.searchParams.append('keyterm', term);
  return url.href;
}
