import { MAX_FIELD_TEXT, TEMPLATE_TEXT_FIELDS, type TemplateField, type TemplateFieldName } from '../../../shared/library/templates.ts';
import type { TemplateDef } from '../../../shared/library/themes.ts';
import { fieldName } from '../../kit/design/templateNames.ts';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { useT } from '../../kit/useT.ts';
import { BoxFields } from './BoxFields.tsx';
import { StyleFields } from './StyleFields.tsx';
import styles from './TemplateDesigner.module.css';
import { withField, withUsualField } from './templateEdits.ts';

export interface PropertiesProps {
  template: TemplateDef;
  /** Changes with one key that follow each other quickly are one undo step; each without a key is one. */
  onChange: (edit: (template: TemplateDef) => TemplateDef, key?: string) => void;
}

/** What can be set of one field of the lower third. */
export function FieldProperties({ template, name, onChange }: PropertiesProps & { name: TemplateFieldName }) {
  const t = useT();
  const { kind, fields } = template.layout;
  const field = fields[name];
  if (!field) return null;

  const title = t(fieldName(kind, name));
  const set = (changes: Partial<TemplateField>, key: string) => onChange((now) => withField(now, name, changes), `${name}:${key}`);
  return (
    <>
      <div className={styles.head}>
        <h3>{title}</h3>
        <button type="button" className="button small" onClick={() => onChange((now) => withUsualField(now, name))}>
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
        onChange={(changes, key) =>
          onChange(
            (now) => withField(now, name, { style: { ...(now.layout.fields[name] ?? field).style, ...changes } }),
            key && `${name}:${key}`,
          )
        }
      />
    </>
  );
}
