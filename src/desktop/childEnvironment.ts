import { holdsKey } from '../shared/app/serviceKeys.ts';

/** What a child process inherits: everything but the keys of outside services. */
export function childEnvironment(environment: NodeJS.ProcessEnv): Record<string, string> {
  const kept: Record<string, string> = {};
  for (const [name, value] of Object.entries(environment)) if (value !== undefined && !holdsKey(name)) kept[name] = value;
  return kept;
}
