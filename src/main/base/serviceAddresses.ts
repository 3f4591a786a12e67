/** Where outside services are. The environment can name other places for them. */
type Environment = Readonly<NodeJS.ProcessEnv>;

const withoutSlash = (address: string) => address.trim().replace(/\/+$/, '');
/** Relative addresses are resolved against it. */
const folder = (address: string) => `${withoutSlash(address)}/`;

/** The folder of the open-Bible site in which its texts lie. */
export const ebibleFolder = ({ EBIBLE_URL }: Environment): string => folder(EBIBLE_URL || 'https://ebible.org/Scriptures');

/** Where speech models are published under the names of their files. */
export const speechModelFolder = ({ ORVELLA_MODEL_URL }: Environment): string =>
  folder(ORVELLA_MODEL_URL || 'https://huggingface.co/ggerganov/whisper.cpp/resolve/main');

/** The service for licensed Bibles, as a church with a key of its own calls it. */
export const apiBible = ({ API_BIBLE_URL }: Environment): string => withoutSlash(API_BIBLE_URL || 'https://api.scripture.api.bible/v1');

/** There its licensors hear what was shown. */
export const apiBibleReports = ({ API_BIBLE_FUMS_URL }: Environment): string => API_BIBLE_FUMS_URL || 'https://fums.api.bible/f3';

/** The form in which the language model is asked; its service answers nobody who does not name one. */
export const ANTHROPIC_VERSION = '2023-06-01';

/** The language model, as a church with a key of its own asks it. */
export const anthropic = ({ ANTHROPIC_BASE_URL = '' }: Environment): string =>
  withoutSlash(ANTHROPIC_BASE_URL) || 'https://api.anthropic.com';

/** Cloud speech: an address for sound, not for questions. */
export const deepgram = ({ DEEPGRAM_URL = '' }: Environment): string => DEEPGRAM_URL.trim() || 'wss://api.deepgram.com/v1/listen';

/** The platform, for all that a church does there when it is signed in. */
export const platform = ({ MERIDEX_PRESENTER_API }: Environment): string =>
  folder(MERIDEX_PRESENTER_API || 'https://app.meridex.example/api/v1/presenter');

/** The same service for licensed Bibles, as the platform passes it on. */
export const hostedBible = (environment: Environment): string => `${platform(environment)}bible/v1`;
