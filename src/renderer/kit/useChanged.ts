import { useState } from 'react';

/** Whether a record is no longer what it was when the component came onto the page. */
export function useChanged(record: unknown): boolean {
  const present = JSON.stringify(record);
  const [first] = useState(present);
  return present !== first;
}
