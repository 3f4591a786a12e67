/** Places of the first and the last byte. */
export interface ByteRange {
  start: number;
  end: number;
}

/** What a Range header asks of a file. All of it where there is no header, or one in a form that we do not serve. */
export function byteRange(header: string | null, size: number): ByteRange | 'all' | 'unsatisfiable' {
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header?.trim() ?? '') ?? [];
  if (!first && !last) return 'all';
  const start = first ? Number(first) : Math.max(0, size - Number(last));
  const end = first && last ? Math.min(Number(last), size - 1) : size - 1;
  return start < size && start <= end ? { start, end } : 'unsatisfiable';
}
