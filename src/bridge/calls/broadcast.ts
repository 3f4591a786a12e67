export interface BroadcastCalls {
  'show.rehearsal'(on: boolean): void;
}
