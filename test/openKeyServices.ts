import { once } from 'node:events';
import { createServer, type IncomingMessage } from 'node:http';
import { onTestFinished } from 'vitest';

/** What each service tells somebody whom it knows, and what it says to others. */
const SERVICES: Record<string, { keyOf(request: IncomingMessage): unknown; known: object; refusal: [status: number, answer: object] }> = {
  '/v1/projects': {
    keyOf: ({ headers }) => /^Token (.+)$/.exec(headers.authorization ?? '')?.[1],
    known: { projects: [{ project_id: 'a21c5f0e', name: 'Grace Church' }] },
    refusal: [401, { err_code: 'INVALID_AUTH', err_msg: 'Invalid credentials.', request_id: 'b1946ac9' }],
  },
  '/v1/models?limit=1': {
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
 * The outside services whose keys an operator can paste, in one place and only as far as they check a key. They know one key; `environment`
 * leads the program to them.
 */
export async function openKeyServices({ known }: { known: string }) {
  const server = createServer((request, response) => {
    const service = SERVICES[request.url ?? ''];
    const [status, answer] = !service ? [404, {}] : service.keyOf(request) === known ? [200, service.known] : service.refusal;
    response.writeHead(status, { 'Content-Type': 'application/json' }).end(JSON.stringify(answer));
  }).listen(0, '127.0.0.1');
  await once(server, 'listening');
  const close = () => {
    server.closeAllConnections();
    server.close();
  };
  onTestFinished(close);
  const address = server.address();
  if (typeof address !== 'object' || !address) throw new Error('The stand-in does not listen');
  const host = `127.0.0.1:${address.port}`;
  const environment = {
    DEEPGRAM_URL: `ws://${host}/v1/listen?model=nova-3`,
    ANTHROPIC_BASE_URL: `http://${host}/`,
    API_BIBLE_URL: `http://${host}/v1`,
  };
  return { environment, close };
}
