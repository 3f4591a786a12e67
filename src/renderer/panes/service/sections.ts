import type { ItemDescription } from '../../../shared/library/itemDescriptions.ts';
import type { ItemType } from '../../../shared/library/serviceItems.ts';
import { useStudio } from '../../kit/studio.ts';

/** A row of a service. A header begins a section, which goes on to the next header; rows before the first one are in none. */
export interface Row {
  id: string;
  type: ItemType;
}

export const plain = (items: readonly ItemDescription[]): Row[] => items.map(({ item: { id, type } }) => ({ id, type }));

export const openServiceId = (): string => useStudio.getState().state?.service?.id ?? '';

const isHeader = ({ type }: Row): boolean => type === 'header';

export const sectionIds = (rows: readonly Row[]): string[] => rows.filter(isHeader).map(({ id }) => id);

/** The section in which something lands that is put before the row at `index`. */
export const sectionAt = (rows: readonly Row[], index: number): string | null => rows.slice(0, index).findLast(isHeader)?.id ?? null;

/** The section that an item is in. */
export function sectionOf(rows: readonly Row[], itemId: string): string | null {
  const index = rows.findIndex(({ id }) => id === itemId);
  return index < 0 ? null : sectionAt(rows, index);
}

/** The header and its items; nothing when there is no such header. */
export function sectionBlock(rows: readonly Row[], headerId: string): string[] {
  const start = rows.findIndex(({ id }) => id === headerId);
  if (start < 0) return [];
  const next = rows.findIndex((row, index) => index > start && isHeader(row));
  return rows.slice(start, next < 0 ? undefined : next).map(({ id }) => id);
}

/** The place after the section's last item; the end of the service when the section is gone. */
export function sectionEnd(rows: readonly Row[], headerId: string): number {
  const start = rows.findIndex(({ id }) => id === headerId);
  return start < 0 ? rows.length : start + sectionBlock(rows, headerId).length;
}

/** The place before every section. */
export function beforeSections(rows: readonly Row[]): number {
  const first = rows.findIndex(isHeader);
  return first < 0 ? rows.length : first;
}
