/*
 * Shows the settings of one template field: its words if it is a text field, its box and its
 * style. Every control turns its value into a change of the template and sends it through edits,
 * most with a key that names field and control. The values shown are read from the template, so
 * undoing shows up here without further work.
 */
import { MAX_FIELD_TEXT, TEMPLATE_TEXT_FIELDS, type TemplateField, type TemplateFieldName } from '../../../shared/library/templates.ts';
import type { TemplateDef } from '../../../shared/library/themes.ts';
import { fieldName } from '../../kit/design/templateNames.ts';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { useT } from '../../kit/useT.ts';
import { BoxFields } from './BoxFields.tsx';
import { StyleFields } from './StyleFields.tsx';
import styles from './TemplateDesigner.module.css';
import { withField, withStyle, withUsualField } from './templateEdits.ts';
import type { HistoryEdits } from './useHistory.ts';

export interface PropertiesProps {
  template: TemplateDef;
  edits: HistoryEdits<TemplateDef>;
}

/** What can be set of one field of the lower third. */
export function FieldProperties({ template, name, edits }: PropertiesProps & { name: TemplateFieldName }) {
  const t = useT();
  const { kind, fields } = template.layout;
  // Not every layout has every field. Without it nothing is drawn, and the return comes after the
  // hook so that the order of hooks stays the same.
  const field = fields[name];
  if (!field) return null;

  const title = t(fieldName(kind, name));
  // The field's name in front keeps the same control of two fields apart in the history.
  const keyOf = (control: string) => `${name}:${control}`;
  // Changes the template as it is at that moment, not the one from this render. Typed words also
  // switch the field on, while emptying them leaves show as it was.
  const set = (changes: Partial<TemplateField>, control: string) => edits.change((now) => withField(now, name, changes), keyOf(control));
  return (
    <>
      <div className={styles.head}>
        <h3>{title}</h3>
        <button type="button" className="button small" onClick={() => edits.change((now) => withUsualField(now, name))}>
          {t('designer.resetField')}
        </button>
      </div>
      {TEMPLATE_TEXT_FIELDS.includes(name) && (
        <FieldRow label={t('designer.words')}>
          <input
            className={`field ${styles.words}`}
            aria-label={t('designer.wordsOf', { name: title })}
            placeholder={t('designer.wordsPlaceholder')}
            maxLength={MAX_FIELD_TEXT}
            value={field.text}
            // Whoever types words wants to see them.
            onChange={({ target: { value: text } }) => set({ text, ...(text && { show: true }) }, 'text')}
          />
        </FieldRow>
      )}
      <BoxFields name={title} box={field.box} onChange={(box) => set({ box }, 'box')} />
      <StyleFields
        style={field.style}
        onBegin={(key) => edits.mark(keyOf(key))}
        onChange={(changes, key) => edits.change((now) => withStyle(now, name, changes), key && keyOf(key))}
      />
    </>
  );
}
