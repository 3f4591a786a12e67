import type { MessageTemplate } from '../../shared/library/messageTemplates.ts';

/** Of messages. */
export interface TemplateCalls {
  /** Answers its id: one without an id is a new template. */
  'templates.save'(template: Omit<MessageTemplate, 'id'> & { id?: string }): string;
  'templates.remove'(id: string): void;
}
