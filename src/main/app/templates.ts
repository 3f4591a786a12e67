import type { TemplateCalls } from '../../bridge/calls/templates.ts';
import type { Answers } from '../../bridge/calls.ts';
import { cleanMessageTemplate } from '../../shared/library/messageTemplates.ts';
import { givenText } from './given.ts';
import type { Parts } from './parts.ts';

/** Of messages. */
export const templateAnswers = ({ library }: Parts): Answers<TemplateCalls> => ({
  'templates.save': (template) => library.saveTemplate(cleanMessageTemplate(template)),
  'templates.remove': (id) => library.removeTemplate(givenText(id)),
});
