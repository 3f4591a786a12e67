/** Puts every text between ⟦ and ⟧, to find what has not gone through the catalog. */
export const PSEUDO_LOCALE = readPseudo();

function readPseudo(): boolean {
  try {
    return localStorage.getItem('orvella.pseudoLocale') === '1';
  } catch {
    // A page that may not store anything has no such switch.
    return false;
  }
}
