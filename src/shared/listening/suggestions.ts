/** What was heard and could be shown. */
export interface Suggestion {
  id: string;
}
