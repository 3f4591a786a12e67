/** A Bible file that cannot be used. The message is a short code, `duplicate:GEN 1:1`, which `importProblem` puts into words. */
export class BibleImportError extends Error {}
