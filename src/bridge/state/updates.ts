import type { UpdateState } from '../../shared/app/updates.ts';

export interface UpdatesState {
  update: UpdateState;
}
