/** What happens outside the program, and every message on its way, takes a turn of the loop of its own. All of it keeps its order. */
export const later = (happen: () => void): void => void setImmediate(happen);
