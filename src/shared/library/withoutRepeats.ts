/** Of records with one id the first stays. */
export function withoutRepeats<R extends { id: string }>(records: readonly R[]): R[] {
  const byId = new Map<string, R>();
  for (const record of records) if (!byId.has(record.id)) byId.set(record.id, record);
  return [...byId.values()];
}
