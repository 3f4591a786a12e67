/** The outside services whose keys the operator can paste. */
export const SERVICE_KEYS = ['deepgram', 'anthropic', 'apiBible'] as const;
export type ServiceKey = (typeof SERVICE_KEYS)[number];

/** `env`: set in the environment or its file, where alone it can be changed. */
export type KeyStatus = 'env' | 'saved' | 'none';

export function cleanServiceKey(value: unknown): ServiceKey {
  const id = SERVICE_KEYS.find((known) => known === value);
  if (!id) throw new Error(`Unknown key: ${value}`);
  return id;
}
