export interface UpdateCalls {
  /** What it finds stands in the state. */
  'updates.check'(): void;
  /** Restarts into the version that is ready. */
  'updates.install'(): void;
}
