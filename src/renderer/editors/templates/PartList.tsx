/*
 * Lists the band and then each field that belongs to the template's kind. Choosing and showing are
 * separate: a name only reports its part to `onSelect`, while a tick box edits the template
 * through `withField`. A hidden field can therefore still be chosen and set up.
 */
import { TEMPLATE_FIELDS } from '../../../shared/library/templates.ts';
import { fieldName } from '../../kit/design/templateNames.ts';
import { useT } from '../../kit/useT.ts';
import { PickRow } from '../PickRow.tsx';
import type { PropertiesProps } from './FieldProperties.tsx';
import styles from './TemplateDesigner.module.css';
import { type Part, withField } from './templateEdits.ts';

interface PartListProps extends PropertiesProps {
  selected: Part;
  onSelect: (part: Part) => void;
}

/** The band and its fields, also those that are not shown. */
export function PartList({ template, selected, onSelect, edits }: PartListProps) {
  const t = useT();
  // The rows follow `TEMPLATE_FIELDS`, not the keys of `fields`; a field with no entry there
  // appears unticked.
  const { kind, fields } = template.layout;
  // One row for band and fields alike; the selection itself is kept by the parent.
  const chooser = (part: Part, name: string) => (
    <PickRow picked={part === selected} onPick={() => onSelect(part)}>
      {name}
    </PickRow>
  );
  return (
    <fieldset className={styles.parts} aria-label={t('designer.parts')}>
      <h3>{t('designer.parts')}</h3>
      {chooser('panel', t('designer.lowerThird'))}
      {TEMPLATE_FIELDS[kind].map((field) => {
        const name = t(fieldName(kind, field));
        const show = t('designer.showField', { name });
        return (
          <div key={field} className={styles.field}>
            <span className="check" title={show}>
              <input
                type="checkbox"
                aria-label={show}
                checked={fields[field]?.show ?? false}
                onChange={({ target }) => edits.change((now) => withField(now, field, { show: target.checked }))}
              />
            </span>
            {chooser(field, name)}
          </div>
        );
      })}
    </fieldset>
  );
}
