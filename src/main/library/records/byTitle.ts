const order = new Intl.Collator();

/** As people look for them: `Éternel` stands among the songs with E. The database would put it after Z. */
export const byTitle = (a: { title: string }, b: { title: string }): number => order.compare(a.title, b.title);
