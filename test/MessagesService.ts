import type { IncomingMessage, ServerResponse } from 'node:http';
import { json } from 'node:stream/consumers';
import { type Answer, answerWith } from './openService.ts';

interface Question {
  model: string;
  max_tokens: number;
  temperature: number;
  system: string;
  messages: { role: string; content: string }[];
}

/** A question as the program put it. */
export interface Asked {
  system: string;
  /** What it sent as JSON is read. */
  user: unknown;
  maxTokens: number;
}

const CHARACTERS_PER_TOKEN = 4;

/** What the service of the language model answers to those whom it knows, whether they ask it or the platform. */
export class MessagesService {
  /** The questions in their order, also those that came to nothing. */
  readonly asked: Asked[] = [];
  /** What the model writes: a text as it is, anything else as JSON. */
  says: (asked: Asked) => unknown = () => 'I have nothing to say.';
  /** What happens to the next questions in place of an answer; `cut off` ends the connection in the middle of it. */
  readonly next: (Answer | 'refusal' | 'cut off')[] = [];

  async answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const question = await json(request);
    if (request.method !== 'POST' || request.headers['anthropic-version'] !== '2023-06-01' || !isQuestion(question)) {
      return answerWith(response, [400, { type: 'error', error: { type: 'invalid_request_error', message: 'Not a message' } }]);
    }
    const [{ content = '' } = {}] = question.messages;
    const asked = { system: question.system, user: read(content), maxTokens: question.max_tokens };
    this.asked.push(asked);
    const instead = this.next.shift();
    if (Array.isArray(instead)) return answerWith(response, instead);
    const said = await this.says(asked);
    const text = typeof said === 'string' ? said : JSON.stringify(said);
    const message = messageOf(question, instead === 'refusal' ? '' : text);
    if (instead === 'refusal') message.stop_reason = instead;
    if (instead !== 'cut off') return answerWith(response, [200, message]);
    response.writeHead(200, { 'content-type': 'application/json', 'content-length': 10_000 });
    response.write(JSON.stringify(message), () => response.destroy());
  }
}

function messageOf({ model, system, max_tokens: most, messages }: Question, text: string) {
  const tokens = Math.ceil(text.length / CHARACTERS_PER_TOKEN);
  const input = Math.ceil(JSON.stringify([system, messages]).length / CHARACTERS_PER_TOKEN);
  return {
    ...{ id: 'msg_013Zva2CMHLNnXjNJJKqJ2EF', type: 'message', role: 'assistant', model },
    content: [{ type: 'text', text: text.slice(0, most * CHARACTERS_PER_TOKEN) }],
    stop_reason: tokens > most ? 'max_tokens' : 'end_turn',
    usage: { input_tokens: input, output_tokens: Math.min(tokens, most) },
  };
}

function isQuestion(value: unknown): value is Question {
  if (typeof value !== 'object' || value === null) return false;
  const { model, max_tokens, temperature, system, messages }: Partial<Question> = value;
  const [message, ...more] = messages ?? [];
  const isWhole = typeof model === 'string' && typeof system === 'string' && Number.isInteger(max_tokens) && temperature === 0;
  return isWhole && message?.role === 'user' && message.content !== '' && more.length === 0;
}

function read(content: string): unknown {
  try {
    return JSON.parse(content);
  } catch {
    return content;
  }
}
