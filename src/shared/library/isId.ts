/** An id from outside: it may become part of an address or of a path. */
export const isId = (value: unknown): value is string => typeof value === 'string' && /^[a-z\d-]{1,64}$/i.test(value);
