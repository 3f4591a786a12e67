import { type FormEvent, type KeyboardEvent, type RefObject, useEffect, useLayoutEffect, useRef } from 'react';
import { fillTemplate, templateFields } from '../../../shared/library/messageTemplates.ts';
import type { MessageContent } from '../../../shared/show/messages.ts';
import { Choice } from '../../kit/fields/Choice.tsx';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { useStudio } from '../../kit/studio.ts';
import { useLatest } from '../../kit/useLatest.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import styles from './messages.module.css';
import { TemplateManager } from './TemplateManager.tsx';

/** A message as far as the operator has written it. */
export interface MessageDraft extends Pick<MessageContent, 'style' | 'targets'> {
  /** Null for one in his own words. */
  templateId: string | null;
  /** By the names of the blanks: what several templates ask for is typed once. */
  values: ReadonlyMap<string, string>;
  /** His own words. */
  text: string;
}

const STYLES = [
  { value: 'banner', label: 'production.styleBanner' },
  { value: 'ticker', label: 'production.styleTicker' },
] as const;
const TARGETS = [
  { value: 'all', label: 'production.targetAll' },
  { value: 'audience', label: 'production.targetAudience' },
  { value: 'stage', label: 'production.targetStage' },
] as const;

interface MessagePanelProps {
  /** Opens and closes the panel, and gets the keyboard back. */
  button: RefObject<HTMLButtonElement | null>;
  draft: MessageDraft;
  onChange: (draft: MessageDraft) => void;
  onClose: () => void;
}

/** Lies over the panes and leaves all of them to the operator: a press elsewhere does what it always does, and closes it. */
export function MessagePanel({ button, draft, onChange, onClose }: MessagePanelProps) {
  const t = useT();
  const panel = useRef<HTMLDivElement>(null);
  const { busy, once } = useOnce();
  const templates = useStudio(({ state }) => state?.templates) ?? [];
  const template = templates.find(({ id }) => id === draft.templateId);
  const { values, text, style, targets } = draft;
  const names = template ? templateFields(template.template) : [];
  const written = template ? fillTemplate(template.template, values) : text;
  const missing = template ? names.find((name) => !values.get(name)?.trim()) : text.trim() ? undefined : t('production.typeMessage');
  const ready = missing === undefined;
  const change = (changes: Partial<MessageDraft>) => onChange({ ...draft, ...changes });

  useLayoutEffect(() => panel.current?.showPopover(), []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another template asks for something else
  useLayoutEffect(() => focusFirst(panel.current), [template?.id]);
  // What had the focus may have gone, as a template that was deleted. Without it, the next letter would be a key of the studio.
  useLayoutEffect(() => {
    if (document.activeElement === document.body) focusFirst(panel.current);
  });

  const pressAnywhere = useLatest(({ target }: PointerEvent) => {
    if (target instanceof Node && !panel.current?.contains(target) && !button.current?.contains(target)) onClose();
  });
  useEffect(() => {
    window.addEventListener('pointerdown', pressAnywhere, { capture: true });
    return () => window.removeEventListener('pointerdown', pressAnywhere, { capture: true });
  }, [pressAnywhere]);

  function press(event: KeyboardEvent) {
    // Elsewhere in the studio they are for what the AI suggests.
    if (event.key === 'Enter' || event.key === 'Escape') event.stopPropagation();
    // Held down since it opened the panel, it would send the last message again.
    if (event.key === 'Enter' && event.repeat) event.preventDefault();
    if (event.key !== 'Escape' || event.nativeEvent.isComposing) return;
    event.preventDefault();
    leave();
  }
  function leave() {
    button.current?.focus();
    onClose();
  }
  async function show(event: FormEvent) {
    event.preventDefault();
    if (ready && (await once(() => orv.show.message(written, style, targets)))) leave();
  }
  function chooseTemplate(id: string | null) {
    const chosen = templates.find((one) => one.id === id);
    change({ templateId: id, ...(chosen && { style: chosen.style, targets: chosen.targets }) });
  }

  return (
    <div ref={panel} popover="manual" className={styles.panel} role="dialog" aria-label={t('production.showMessage')} onKeyDown={press}>
      <form className={styles.fields} onSubmit={show}>
        <Labelled label={t('production.template')}>
          <Choice
            value={template?.id ?? null}
            options={[
              { value: null, text: t('production.typeMessage') },
              ...templates.map(({ id, name, template: words }) => ({ value: id, text: `${name}: ${words}`, named: true })),
            ]}
            onChoose={chooseTemplate}
          />
        </Labelled>
        {names.map((name) => (
          <input
            key={name}
            className="field"
            data-i18n-skip
            placeholder={name}
            aria-label={name}
            value={values.get(name) ?? ''}
            onChange={({ target }) => change({ values: new Map(values).set(name, target.value) })}
          />
        ))}
        {template ? (
          <p className={styles.written} data-i18n-skip>
            {written}
          </p>
        ) : (
          <input
            className="field"
            placeholder={t('production.message')}
            aria-label={t('production.message')}
            value={text}
            onChange={({ target }) => change({ text: target.value })}
          />
        )}
        <div className={styles.choices}>
          <Labelled label={t('production.style')}>
            <Choice
              value={style}
              options={STYLES.map(({ value, label }) => ({ value, text: t(label) }))}
              onChoose={(chosen) => change({ style: chosen })}
            />
          </Labelled>
          <Labelled label={t('production.showOn')}>
            <Choice
              value={targets}
              options={TARGETS.map(({ value, label }) => ({ value, text: t(label) }))}
              onChoose={(chosen) => change({ targets: chosen })}
            />
          </Labelled>
        </div>
        <button type="submit" className="button main large" disabled={!ready} title={missing} aria-busy={busy}>
          {t('production.show')}
        </button>
      </form>
      <TemplateManager templates={templates} />
    </div>
  );
}

function focusFirst(panel: HTMLElement | null): void {
  const message = panel?.querySelector('form');
  (message?.querySelector('input') ?? message?.querySelector('select'))?.focus();
}
