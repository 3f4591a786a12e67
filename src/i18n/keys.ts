import type { en } from './en/catalog.ts';

/** A text with a count has a form for each number that its language tells apart. */
export interface Plural {
  readonly zero?: string;
  readonly one?: string;
  readonly two?: string;
  readonly few?: string;
  readonly many?: string;
  readonly other: string;
}
export type Message = string | Plural;
export type Catalog = { readonly [space: string]: { readonly [name: string]: Message } };
export type English = typeof en;

/** The same catalog in another language, with every text. */
export type TranslationOf<C extends Catalog> = {
  readonly [S in keyof C]: { readonly [N in keyof C[S]]: C[S][N] extends string ? string : Plural };
};

/** Every text of the program: `errors.keepRange`. */
export type Key = keyof Texts<English>;

/** What a text asks for: nothing, or a record with exactly its placeholders (and `count` where it has a plural). */
export type Values<K extends Key> = Texts<English>[K];

/** The texts that ask for nothing: for tables that name things, and for labels that are handed on. */
export type PlainKey = { [K in Key]: Values<K> extends [] ? K : never }[Key];

/** The keys of a catalog, each with what its text asks for. */
export type Texts<C extends Catalog> = {
  [K in KeyOf<C>]: [Asked<K, C>] extends [never] ? [] : [values: { [P in Asked<K, C>]: Value<P> }];
};

type KeyOf<C extends Catalog> = { [S in keyof C & string]: `${S}.${keyof C[S] & string}` }[keyof C & string];

/** Numbers are written with their thousands apart, "7,380", which would spoil a port or a status: those come as text. */
type Value<Placeholder> = Placeholder extends 'count'
  ? number
  : Placeholder extends 'port' | 'tcp' | 'https' | 'status'
    ? string
    : string | number;

type Asked<K, C extends Catalog> = K extends `${infer S}.${infer Name}` ? Placeholders<C[S][Name]> : never;
type Placeholders<M> = M extends { other: infer Other }
  ? Placeholders<Other> | 'count'
  : M extends `${string}{${infer Name}}${infer Rest}`
    ? Name | Placeholders<Rest>
    : never;
