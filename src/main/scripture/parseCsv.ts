/** What stands in quotes, where a doubled one means itself; what needs none; the end of a field or a row. */
const PIECES = /"((?:[^"]+|"")*)"?|[^",\n]+|[,\n]/g;

/** The fields of each row. */
export function parseCsv(text: string): string[][] {
  const rows: string[][] = [];
  const row: string[] = [];
  let field = '';
  for (const [piece, quoted] of text.replace(/^\ufeff/, '').matchAll(PIECES)) {
    if (quoted !== undefined) field += quoted.replaceAll('""', '"');
    else if (piece !== ',' && piece !== '\n') field += piece;
    else {
      row.push(piece === '\n' ? field.replace(/\r$/, '') : field);
      field = '';
      if (piece === '\n') rows.push(row.splice(0));
    }
  }
  if (field || row.length > 0) rows.push([...row, field]);
  return rows;
}
