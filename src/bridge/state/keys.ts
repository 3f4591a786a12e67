import type { KeyStatus, ServiceKey } from '../../shared/app/serviceKeys.ts';

export interface KeysState {
  /** Where the key of each outside service comes from. */
  keys: Record<ServiceKey, KeyStatus>;
}
