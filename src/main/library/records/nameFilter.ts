/**
 * What LIKE takes for wildcards counts neither in the query nor in the names, which are read with `plainName`: `img_20` finds
 * `IMG_2034.jpg`.
 */
export const nameFilter = (query: string): string => `%${query.trim().replace(/[%_]/g, '')}%`;

/** For SQL: a column without those signs. */
export const plainName = (column: string): string => `replace(replace(${column}, '%', ''), '_', '')`;
