/** The outside services whose keys the operator can paste. */
export const SERVICE_KEYS = ['deepgram', 'anthropic', 'apiBible'] as const;
export type ServiceKey = (typeof SERVICE_KEYS)[number];

/** `env`: set in the environment or its file, where alone it can be changed. */
export type KeyStatus = 'env' | 'saved' | 'none';

/** Whether an environment variable holds a key of an outside service, which only the part that needs it may have. Windows knows no case. */
export const holdsKey = (variable: string): boolean => variable.toUpperCase().endsWith('_KEY');

export function cleanServiceKey(value: unknown): ServiceKey {
  const id = SERVICE_KEYS.find((known) => known === value);
  if (!id) throw new Error(`Unknown key: ${value}`);
  return id;
}
