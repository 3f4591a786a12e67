import type { ServiceKey } from '../../shared/app/serviceKeys.ts';

export interface KeyCalls {
  /** Answers when the service has accepted the key, or could not be reached: then it is kept unchecked. */
  'keys.set'(service: ServiceKey, key: string): { checked: boolean };
  'keys.remove'(service: ServiceKey): void;
}
