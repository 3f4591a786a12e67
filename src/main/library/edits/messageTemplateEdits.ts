/*
 * Saves and deletes message templates as steps of the history. Both look up the stored template
 * first, since that record is what undo writes back.
 */
import { randomUUID } from 'node:crypto';
import { later } from '../../../i18n/said.ts';
import type { MessageTemplate } from '../../../shared/library/messageTemplates.ts';
import type { MessageTemplatesRepo } from '../records/MessageTemplatesRepo.ts';
import type { History } from './History.ts';
import { recordStep } from './recordStep.ts';

export interface MessageTemplateEditsNeeds {
  history: History;
  templates: MessageTemplatesRepo;
}

export const messageTemplateEdits = ({ history, templates }: MessageTemplateEditsNeeds) => ({
  /** Answers its id: a fresh one when the given one names no template. */
  saveTemplate(template: Omit<MessageTemplate, 'id'> & { id?: string }): string {
    const before = templates.get(template.id ?? '');
    // Chosen once, outside the step, so that redo stores the template under the id already
    // answered.
    const id = before?.id ?? randomUUID();
    const label = later(before ? 'history.editMessage' : 'history.addMessage', { name: template.name });
    // The `id` after the spread replaces the one passed in. For a new template `before` is null,
    // so undo removes it.
    history.perform({ label, ...recordStep(templates, id, before, { ...template, id }) });
    return id;
  },

  removeTemplate(id: string): void {
    const template = templates.get(id);
    if (!template) return;
    history.perform({ label: later('history.deleteMessage', { name: template.name }), ...recordStep(templates, id, template, null) });
  },
});
