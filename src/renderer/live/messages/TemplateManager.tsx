/*
 * Shows the message templates in a section that folds open, with a delete button for each and a
 * form that adds new ones. The list comes in as a prop and nothing here changes it: deleting and
 * saving go through `orv.templates`, and the rows follow when the caller passes another list. The
 * form keeps its own draft and is mounted only while the section is open, so folding the section
 * away drops what was typed.
 */
import { type FormEvent, useRef, useState } from 'react';
import type { MessageTemplate } from '../../../shared/library/messageTemplates.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { useCan } from '../../kit/rights.ts';
import { act } from '../../kit/studio.ts';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import styles from './messages.module.css';

/** Templates come and go here; whoever wants another text makes another one. */
export function TemplateManager({ templates }: { templates: readonly MessageTemplate[] }) {
  const t = useT();
  const [open, setOpen] = useState(false);
  // When the right is refused with a reason, that reason takes the place of the delete button's
  // title, so the disabled button explains itself.
  const mayDelete = useCan('library.delete', 'template');
  return (
    <section className={styles.templates}>
      <button type="button" className="button quiet" aria-expanded={open} onClick={() => setOpen(!open)}>
        <Icon name={open ? 'chevronDown' : 'chevronRight'} />
        {t('production.templates')}
      </button>
      {open && (
        <>
          <ul className={`scroll ${styles.list}`} aria-label={t('production.templates')}>
            {templates.map(({ id, name, template }) => (
              <li key={id}>
                <span className="cut" title={`${name}: ${template}`} data-i18n-skip>
                  <b>{name}</b> {template}
                </span>
                <ToolButton
                  small
                  name={t('production.deleteTemplate', { name })}
                  title={mayDelete.why ?? t('production.deleteTemplate', { name })}
                  disabled={!mayDelete.ok}
                  onClick={firstClick(() => act(() => orv.templates.remove(id)))}
                >
                  <Icon name="trash" />
                </ToolButton>
              </li>
            ))}
          </ul>
          <NewTemplate />
        </>
      )}
    </section>
  );
}

/**
 * Serves as the first draft and as the reset after a save. Each change builds a new object from
 * the old one, so this shared one is not altered.
 */
const EMPTY = { name: '', template: '' };

function NewTemplate() {
  const t = useT();
  const [typed, setTyped] = useState(EMPTY);
  const first = useRef<HTMLInputElement>(null);
  const { busy, once } = useOnce();
  const mayAdd = useCan('library.create', 'template');
  const { name, template } = typed;
  // Blanks alone do not count: a name of three spaces trims to nothing and keeps the button
  // disabled. Only this test trims; what is saved is passed on as it was typed.
  const whole = name.trim() !== '' && template.trim() !== '';

  async function add(event: FormEvent) {
    // The browser would otherwise submit the form itself and load the page anew.
    event.preventDefault();
    // A falsy answer from `once` ends here with the draft kept, so the same text can be sent
    // again. Each template made here gets the same style and targets, as the form offers no choice
    // of them.
    if (!whole || !(await once(() => orv.templates.save({ ...typed, style: 'banner', targets: 'all' })))) return;
    setTyped(EMPTY);
    // The next template can be typed straight away. The ref is null if the section was folded
    // during the save, hence the `?.`.
    first.current?.focus();
  }
  return (
    <form className={styles.newTemplate} onSubmit={add}>
      <input
        ref={first}
        className="field"
        maxLength={60}
        placeholder={t('production.name')}
        aria-label={t('production.templateName')}
        value={name}
        onChange={({ target }) => setTyped({ ...typed, name: target.value })}
      />
      <input
        className="field"
        maxLength={300}
        placeholder={t('production.templateExample', { field: `{${t('production.templateExampleField')}}` })}
        aria-label={t('production.templateText')}
        value={template}
        onChange={({ target }) => setTyped({ ...typed, template: target.value })}
      />
      <button type="submit" className="button" disabled={!whole || !mayAdd.ok} title={mayAdd.why} aria-busy={busy}>
        {t('common.add')}
      </button>
    </form>
  );
}
