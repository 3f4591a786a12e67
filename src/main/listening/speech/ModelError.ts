import { SaidError } from '../../../i18n/said.ts';
import type { Translator } from '../../../i18n/translator.ts';
import { reasonOf } from '../../base/reasonOf.ts';

/** Codes of a network that is not there. */
const OFFLINE_CODES = ['ENOTFOUND', 'EAI_AGAIN', 'ECONNREFUSED', 'ENETUNREACH', 'EHOSTUNREACH', 'ENETDOWN', 'UND_ERR_CONNECT_TIMEOUT'];
const DISK_CODES = ['ENOSPC', 'EACCES', 'EPERM', 'EROFS', 'EBUSY'];

/** Why a model did not come, for the operator. */
export class ModelError extends SaidError {
  /** The next download can go on from what has arrived. */
  readonly keepPart: boolean;

  constructor(say: (t: Translator) => string, keepPart: boolean) {
    super(say);
    this.keepPart = keepPart;
  }
}

/** What has arrived is part of another file. */
export const wrongSize = () => new ModelError((t) => t('aiMain.modelWrongSize'), false);

/** Of whatever ended a download; `isStalled` when nothing had come for too long. */
export function explain(error: unknown, isStalled: boolean): ModelError {
  if (error instanceof ModelError) return error;
  if (isStalled) return new ModelError((t) => t('aiMain.modelStalled'), true);
  const code = networkCode(error);
  if (OFFLINE_CODES.includes(code)) return new ModelError((t) => t('aiMain.modelOffline'), true);
  if (DISK_CODES.includes(code)) return new ModelError((t) => t('aiMain.modelSaveFailed', { reason: reasonOf(error) }), true);
  const reason = code || reasonOf(error) || 'unknown';
  return new ModelError((t) => t('aiMain.modelInterrupted', { reason }), true);
}

/** `fetch` keeps it in the cause. */
function networkCode(error: unknown): string {
  if (!(error instanceof Error)) return '';
  const { cause } = error;
  if (cause instanceof Error && 'code' in cause) return String(cause.code);
  return 'code' in error ? String(error.code) : '';
}
