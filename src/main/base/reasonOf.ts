/** Why something failed, in the words of whatever was thrown. */
export const reasonOf = (error: unknown): string => (error instanceof Error ? error.message : String(error));

/** The same for a request to another computer: `fetch` keeps the reason in the cause, and a name with several addresses has one for each. */
export function requestFailure(error: unknown): string {
  const cause = error instanceof Error && error.cause instanceof Error ? error.cause : error;
  return reasonOf(cause instanceof AggregateError ? cause.errors[0] : cause);
}
