/** What a page that shows a cast and the device that casts tell each other until the picture runs between them. */
export interface CastSignal {
  /** The cast's id. */
  to: string;
  /** That of the element which shows it. */
  viewerId: string;
  join?: true;
  leave?: true;
  description?: { type: 'offer' | 'answer' | 'pranswer' | 'rollback'; sdp: string };
  /** Null when there are no more. */
  candidate?: { candidate: string; sdpMid: string | null; sdpMLineIndex: number | null } | null;
}
