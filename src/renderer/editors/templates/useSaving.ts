import { useState } from 'react';
import type { BuiltDialog, DialogRequest } from '../../kit/dialogRequest.ts';
import { act, notify } from '../../kit/studio.ts';
import { useLatest } from '../../kit/useLatest.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import { type Designed, type openTemplate, usedTemplate } from './openTemplate.ts';

interface Saving {
  /** As the library has it; its id is null until it is there. */
  saved: ReturnType<typeof openTemplate>;
  busy: boolean;
  unsaved: boolean;
  /** Live keeps its look, unless it is to take the new one. */
  save(toLive: boolean): Promise<void>;
  /** The copy takes all that was changed here, and the designer goes on with it. */
  duplicate(): Promise<void>;
}

/** Writes the template that is being designed into the library. What is changed while an answer is awaited stays in the designer. */
export function useSaving(
  opened: ReturnType<typeof openTemplate>,
  { name, template, isUsed }: Designed,
  goTo: (next: DialogRequest<BuiltDialog>) => void,
): Saving {
  const t = useT();
  const [saved, setSaved] = useState(opened);
  const { busy, once } = useOnce();
  const present = JSON.stringify([name, template, isUsed]);
  const isStill = useLatest((sent: string) => present === sent);
  const { kind } = template.layout;
  const designerOf = (themeId: string): DialogRequest<BuiltDialog> => ({ kind: 'template', themeId, templateKind: kind });

  /** When it fails, the operator is told; the template is saved all the same. */
  const choose = (id: string | null) => act(() => orv.settings.set(`templates.${kind}`, id, { holdLive: id !== null }));

  async function save(toLive: boolean) {
    let id = saved.id;
    const done = await once(async () => {
      id = await orv.themes.save({ ...(id !== null && { id }), name, def: template }, { holdLive: true });
      if (isUsed !== (usedTemplate(kind) === id)) await choose(isUsed ? id : null);
      setSaved({ id, name, template, isUsed: usedTemplate(kind) === id });
      if (toLive) await orv.themes.applyToLive(id);
    });
    if (!done || id === null) return;
    notify(t(toLive ? 'designer.applied' : 'designer.saved', { name }));
    // A template that has just got its place in the library begins anew, as the library keeps it.
    if (saved.id === null && isStill(present)) goTo(designerOf(id));
  }

  async function duplicate() {
    const copy = t('designer.copyName', { name });
    let id = '';
    const done = await once(async () => {
      id = await orv.themes.save({ name: copy, def: template });
    });
    if (!done) return;
    notify(t('designer.duplicated', { name: copy }));
    if (isStill(present)) goTo(designerOf(id));
  }

  const unsaved = present !== JSON.stringify([saved.name, saved.template, saved.isUsed]);
  return { saved, busy, unsaved, save, duplicate };
}
