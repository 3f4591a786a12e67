import type { PlainKey } from '../../i18n/keys.ts';

export type RtmpFailureCode = 'rtmp-refused' | 'rtmp-unreachable' | 'rtmp-rejected' | 'rtmp-dropped' | 'rtmp-failed';

export interface RtmpFailure {
  code: RtmpFailureCode;
  text: PlainKey;
}

/** The first that fits the encoder's last lines. The numbers are socket errors of Windows. */
const CAUSES: readonly [said: RegExp, code: RtmpFailureCode, text: PlainKey][] = [
  [/connection refused|10061|cannot open connection/i, 'rtmp-refused', 'broadcastMain.rtmpRefused'],
  [
    /resolve|getaddrinfo|name or service|no such host|11001|network is unreachable|10051|10065/i,
    'rtmp-unreachable',
    'broadcastMain.rtmpUnreachable',
  ],
  [
    /badname|unauthori[sz]ed|forbidden|publish.*(denied|rejected|fail)|netstream\.publish|server error/is,
    'rtmp-rejected',
    'broadcastMain.rtmpRejected',
  ],
  [/timed out|timeout|10060/i, 'rtmp-unreachable', 'broadcastMain.rtmpTimeout'],
  [/broken pipe|reset|end of file|10053|10054|error writing|i\/o error/i, 'rtmp-dropped', 'broadcastMain.rtmpDropped'],
];

/** Why the stream broke off. One that had been live and ends without a word was dropped. */
export function describeRtmpFailure(detail: string, wasLive: boolean): RtmpFailure {
  const [, code, text] = CAUSES.find(([said]) => said.test(detail)) ?? [];
  if (code && text) return { code, text };
  if (wasLive) return { code: 'rtmp-dropped', text: 'broadcastMain.rtmpDropped' };
  return { code: 'rtmp-failed', text: 'broadcastMain.rtmpFailed' };
}
