export interface RehearsalCalls {
  'show.rehearsal'(on: boolean): void;
}
