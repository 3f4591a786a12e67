import { cleanWhole, partOf } from '../../../shared/library/cleaning.ts';
import { ClaudeError, type ClaudeFailure } from '../../base/claude.ts';
import { jsonRecord } from '../../base/jsonRecord.ts';
import { ANTHROPIC_VERSION } from '../../base/serviceAddresses.ts';

const STATUS_FAILURES: { readonly [status: number]: ClaudeFailure } = {
  400: 'request',
  401: 'auth',
  403: 'auth',
  404: 'request',
  422: 'request',
  429: 'rate-limit',
};

export interface MessageRequest {
  /** Of the service, without a slash at its end. */
  address: string;
  credentials: Record<string, string>;
  body: object;
  signal: AbortSignal;
}

export interface MessageReply {
  text: string;
  /** Why the model stopped: mostly because it had finished. */
  stopReason: unknown;
  inputTokens: number;
  outputTokens: number;
}

/** One attempt. Fails with a `ClaudeError`, or with something else when the answer breaks off or makes no sense. */
export async function sendMessage({ address, credentials, body, signal }: MessageRequest): Promise<MessageReply> {
  const response = await fetch(`${address}/v1/messages`, {
    method: 'POST',
    headers: { ...credentials, 'anthropic-version': ANTHROPIC_VERSION, 'content-type': 'application/json' },
    body: JSON.stringify(body),
    // The key is shown to nobody to whom the service might send us on, such as the sign-in page of a guest network.
    redirect: 'error',
    signal,
  }).catch(() => {
    throw new ClaudeError('offline');
  });
  const answer = await response.text();
  if (!response.ok) throw new ClaudeError(failureOf(response.status, answer));
  const { content, stop_reason: stopReason, usage } = partOf(JSON.parse(answer));
  const { input_tokens: input, output_tokens: output } = partOf(usage);
  return {
    text: textOf(content),
    stopReason,
    inputTokens: cleanWhole(input, 0, Infinity, 0),
    outputTokens: cleanWhole(output, 0, Infinity, 0),
  };
}

const textOf = (content: unknown): string =>
  (Array.isArray(content) ? content : [])
    .map(partOf)
    .map(({ type, text }) => (type === 'text' && typeof text === 'string' ? text : ''))
    .join('');

function failureOf(status: number, answer: string): ClaudeFailure {
  // The platform has no language model of its own.
  if (jsonRecord(answer)?.code === 'ai_unconfigured') return 'unavailable';
  return STATUS_FAILURES[status] ?? 'server';
}
