import type { CloudStatus } from '../../shared/cloud/status.ts';

export interface CloudState {
  cloud: CloudStatus;
}
