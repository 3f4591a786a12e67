import { type Claude, ClaudeError } from '../src/main/base/claude.ts';

/** A language model that gives one answer to whatever it is asked, and keeps the questions. */
export function scriptedClaude(answer: unknown) {
  const asked: { system: string; user: string }[] = [];
  const claude: Claude = {
    available: () => true,
    json: async (system, user, validate) => {
      asked.push({ system, user });
      const read = validate(structuredClone(answer));
      if (read === null) throw new ClaudeError((t) => t('aiMain.claudeBadOutput'));
      return read;
    },
  };
  return { claude, asked };
}
