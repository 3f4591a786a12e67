import type { IncomingMessage, RequestListener } from 'node:http';
import { MessagesService } from './MessagesService.ts';
import { type Answer, answerWith, openService } from './openService.ts';
import { SpeechService } from './SpeechService.ts';

const MODELS = '/v1/models?limit=1';

/** What each service tells somebody whom it knows, and what it says to others. */
const SERVICES: Record<string, { keyOf(request: IncomingMessage): unknown; known: object; refusal: Answer }> = {
  '/v1/projects': {
    keyOf: ({ headers }) => /^Token (.+)$/.exec(headers.authorization ?? '')?.[1],
    known: { projects: [{ project_id: 'a21c5f0e', name: 'Grace Church' }] },
    refusal: [401, { err_code: 'INVALID_AUTH', err_msg: 'Invalid credentials.', request_id: 'b1946ac9' }],
  },
  [MODELS]: {
    // It answers nobody who does not say which of its forms he speaks.
    keyOf: ({ headers }) => headers['anthropic-version'] && headers['x-api-key'],
    known: { data: [{ type: 'model', id: 'claude', display_name: 'Claude' }], has_more: true },
    refusal: [401, { type: 'error', error: { type: 'authentication_error', message: 'invalid x-api-key' } }],
  },
  '/v1/bibles?language=eng': {
    keyOf: ({ headers }) => headers['api-key'],
    known: { data: [{ id: 'de4e12af7f28f599-01', abbreviation: 'KJV', language: { id: 'eng' } }] },
    refusal: [403, { statusCode: 403, error: 'Forbidden', message: 'bad api-key' }],
  },
};

/**
 * The outside services whose keys an operator can paste, in one place. They know one key; the language model also answers and cloud speech
 * listens, also to churches that the platform lets in. `environment` leads the program to them.
 */
export async function openKeyServices({ known }: { known: string }) {
  const claude = new MessagesService();
  const speech = new SpeechService((authorization) => authorization === `Token ${known}` || authorization.startsWith('Bearer grant-'));
  const answer: RequestListener = (request, response) => {
    const { url = '', headers } = request;
    if (url === '/v1/messages' && headers['x-api-key'] === known) return claude.answer(request, response);
    const service = SERVICES[url === '/v1/messages' ? MODELS : url];
    answerWith(response, !service ? [404, {}] : service.keyOf(request) === known ? [200, service.known] : service.refusal);
  };
  const { address, ...service } = await openService(answer, speech.upgrade);
  const environment = {
    DEEPGRAM_URL: `${address.replace('http', 'ws')}/v1/listen?model=nova-3`,
    ANTHROPIC_BASE_URL: `${address}/`,
    API_BIBLE_URL: `${address}/v1`,
  };
  return { ...service, environment, claude, speech };
}
