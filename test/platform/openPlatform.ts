import { json } from 'node:stream/consumers';
import { LicensedService } from '../LicensedService.ts';
import { MessagesService } from '../MessagesService.ts';
import { type Answer, answerWith, openService } from '../openService.ts';

const ROOT = '/api/v1/presenter';
const BIBLES = `${ROOT}/bible/v1`;
const LISTENING = `${ROOT}/ai/listen/`;

/** The platform, which knows one church by its token. `environment` leads the program there. */
export async function openPlatform({ token }: { token: string }) {
  const bibles = new LicensedService();
  const claude = new MessagesService();
  const listening = new ListeningSessions();
  const { address, ...service } = await openService(async (request, response) => {
    const { url = '', headers } = request;
    if (headers.authorization !== `Bearer ${token}`) answerWith(response, [401, { code: 'unauthorized', message: 'Sign in first' }]);
    else if (url.startsWith(BIBLES)) answerWith(response, bibles.answer(url.slice(BIBLES.length)));
    else if (url === `${ROOT}/ai/claude/v1/messages`) await claude.answer(request, response);
    else if (url.startsWith(LISTENING)) answerWith(response, listening.answer(url.slice(LISTENING.length), await json(request)));
    else answerWith(response, [404, { code: 'not_found', message: 'No such route' }]);
  });
  return { ...service, bibles, claude, listening, environment: { MERIDEX_PRESENTER_API: `${address}${ROOT}` } };
}

/** Lets churches listen in the cloud for as long as their sessions are kept alive. */
class ListeningSessions {
  /** What was asked for, in its order: "start", "beat 1", "end 1". */
  readonly asked: string[] = [];
  /** What everybody is answered instead. */
  refusal: Answer | null = null;
  #opened = 0;

  answer(path: string, body: unknown): Answer {
    const { sessionId = '', final = false } = Object(body);
    this.asked.push(path === 'start' ? path : `${final ? 'end' : 'beat'} ${sessionId}`);
    if (this.refusal) return this.refusal;
    if (path !== 'start') return [200, { ok: true }];
    this.#opened++;
    return [200, { ok: true, token: `grant-${this.#opened}`, sessionId: String(this.#opened), expiresIn: 60 }];
  }
}
