import { extname, parse } from 'node:path';

/** In small letters, without its dot. */
export const extensionOf = (name: string): string => extname(name).slice(1).toLowerCase();

export const titleFromFileName = (name: string): string => parse(name).name.trim();
