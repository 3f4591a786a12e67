/** What the operator is told of his library and his team. */
export interface Notification {
  id: string;
  kind: string;
  title: string;
  /** May be empty. */
  body: string;
  /** As ISO 8601 writes it. */
  at: string;
  read: boolean;
  /** Made on this computer, not by the church. */
  local: boolean;
  /** It keeps this computer's version of what somebody else has changed. */
  restorable: boolean;
}
