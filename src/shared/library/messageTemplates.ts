import { failure } from '../../i18n/said.ts';
import type { MessageContent } from '../show/messages.ts';
import { cleanChoice, cleanText, partOf } from './cleaning.ts';

/** A message that is sent again and again. Words in braces, such as `{child}`, are filled in when it is sent. */
export interface MessageTemplate extends Pick<MessageContent, 'style' | 'targets'> {
  id: string;
  name: string;
  template: string;
}

/** As the church's library may hold it: the texts can be empty. */
export function messageFields(value: unknown): Omit<MessageTemplate, 'id'> {
  const { name, template, style, targets } = partOf(value);
  return {
    name: cleanText(name, 60),
    template: cleanText(template, 300),
    style: cleanChoice(style, ['ticker'], 'banner'),
    targets: cleanChoice(targets, ['audience', 'stage'], 'all'),
  };
}

/** As the operator saves it; without an id it is a new one. */
export function cleanMessageTemplate(value: unknown): Omit<MessageTemplate, 'id'> & { id?: string } {
  const { id } = partOf(value);
  const fields = messageFields(value);
  if (!fields.name || !fields.template) throw failure('errors.messageNeedsText');
  return { ...(typeof id === 'string' && { id }), ...fields };
}

/** Such as `{child}`; two braces with nothing between them are text. */
const BLANKS = /\{([^{}]+)\}/g;

/** The names of what is to be filled in, each once. */
export function templateFields(template: string): string[] {
  const names = [...template.matchAll(BLANKS)].map(([, name = '']) => name.trim());
  return [...new Set(names)].filter(Boolean);
}

export const fillTemplate = (template: string, values: ReadonlyMap<string, string>): string =>
  template.replace(BLANKS, (_blank, name: string) => values.get(name.trim()) ?? '');
