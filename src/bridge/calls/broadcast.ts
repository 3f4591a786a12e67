export interface BroadcastCalls {
  /** The operator chooses where recordings are saved; null when he does not. */
  'broadcast.chooseRecordDir'(): string | null;
}
