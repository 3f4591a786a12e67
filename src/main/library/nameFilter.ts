/** For LIKE: any name that holds the query, whose own wildcards mean nothing. */
export const nameFilter = (query: string): string => `%${query.trim().replace(/[%_]/g, '')}%`;
