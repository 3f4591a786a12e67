const order = new Intl.Collator();

/**
 * As people look for them: `Éternel` stands among the songs with E. The database would put it after Z, and lose it there when only
 * the first are asked for. What comes nearly in order is sorted sooner.
 */
export const firstByTitle = <Row extends { title: string }>(rows: Row[], limit: number): Row[] =>
  rows.sort((a, b) => order.compare(a.title, b.title)).slice(0, limit);
