import type { FollowStatus, RemoteStatus } from '../../shared/remote/status.ts';

export interface RemoteState {
  remote: RemoteStatus;
  follow: FollowStatus;
}
