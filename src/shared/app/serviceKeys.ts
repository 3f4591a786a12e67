/** The outside services whose keys the operator can paste. */
export const SERVICE_KEYS = ['deepgram', 'anthropic', 'apiBible'] as const;
export type ServiceKey = (typeof SERVICE_KEYS)[number];
