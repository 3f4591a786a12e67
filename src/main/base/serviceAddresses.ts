/** Relative addresses are resolved against it, so it ends in a slash. */
const folder = (address: string) => address.trim().replace(/\/*$/, '/');

/** The folder of the open-Bible site in which its texts lie. */
export const ebibleFolder = ({ EBIBLE_URL }: NodeJS.ProcessEnv): string => folder(EBIBLE_URL || 'https://ebible.org/Scriptures/');
