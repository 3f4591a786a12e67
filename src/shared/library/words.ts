/** A text as searches compare it: "Éxodo" is found by "exodo". */
export const words = (text: string): string => text.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '');
