import { type Claude, ClaudeError } from '../src/main/base/claude.ts';

/** A language model that gives one answer to whatever it is asked, or makes it of what it is sent, and keeps the questions. */
export function scriptedClaude(answer: unknown) {
  const asked: { system: string; user: string }[] = [];
  const claude: Claude = {
    available: () => true,
    json: async (system, user, validate) => {
      asked.push({ system, user });
      const read = validate(typeof answer === 'function' ? answer(JSON.parse(user)) : structuredClone(answer));
      if (read === null) throw new ClaudeError('bad-output');
      return read;
    },
  };
  return { claude, asked };
}
