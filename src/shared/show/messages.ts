/** A message over the picture, for the hall, the stage or both. */
export interface MessageContent {
  kind: 'message';
  text: string;
  style: 'banner' | 'ticker';
  targets: 'all' | 'audience' | 'stage';
}
