/** The fields of each row. In quotes, commas and line ends belong to the field, and a doubled quote is one. */
export function parseCsv(text: string): string[][] {
  const rows: string[][] = [];
  let row: string[] = [];
  let field = '';
  const marks = /[",\n]/g;
  marks.lastIndex = text.startsWith('\ufeff') ? 1 : 0;
  while (marks.lastIndex < text.length) {
    const from = marks.lastIndex;
    const mark = marks.exec(text);
    field += text.slice(from, mark?.index);
    if (!mark) break;
    if (mark[0] === '"') {
      const end = closingQuote(text, marks.lastIndex);
      field += text.slice(marks.lastIndex, end).replaceAll('""', '"');
      marks.lastIndex = end + 1;
      continue;
    }
    if (mark[0] === ',') {
      row.push(field);
    } else {
      rows.push([...row, field.replace(/\r$/, '')]);
      row = [];
    }
    field = '';
  }
  if (field || row.length > 0) rows.push([...row, field]);
  return rows;
}

/** The end of the text when there is none. */
function closingQuote(text: string, from: number): number {
  let quote = text.indexOf('"', from);
  while (quote >= 0 && text[quote + 1] === '"') quote = text.indexOf('"', quote + 2);
  return quote < 0 ? text.length : quote;
}
