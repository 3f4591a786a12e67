/** Both answer whether there was anything to undo, or to do again. */
export interface HistoryCalls {
  'history.undo'(): boolean;
  'history.redo'(): boolean;
}
