import { hasLayout, templateDef } from '../../../shared/library/templateLayouts.ts';
import type { TemplateKind } from '../../../shared/library/templates.ts';
import { DEFAULT_THEME_DEF, type TemplateDef } from '../../../shared/library/themes.ts';
import { KIND_NAMES } from '../../kit/design/templateNames.ts';
import { useStudio } from '../../kit/studio.ts';
import { getT } from '../../kit/useT.ts';

/** All that is saved of a template. */
export interface Designed {
  name: string;
  template: TemplateDef;
  /** What is shown of its kind, and has no theme of its own, is shown in it. */
  isUsed: boolean;
}

/** What the designer begins with. A template that is gone, or none, begins a new one, whose id is null. */
export function openTemplate(id: string | null, kind: TemplateKind): Designed & { id: string | null } {
  const themes = useStudio.getState().state?.themes ?? [];
  const theme = themes.find((stored) => stored.id === id);
  if (theme && hasLayout(theme.def)) {
    return { id: theme.id, name: theme.name, template: theme.def, isUsed: usedTemplate(theme.def.layout.kind) === theme.id };
  }
  const t = getT();
  return {
    id: null,
    name: t('designer.newName', { kind: t(KIND_NAMES[kind]) }),
    template: templateDef(kind, themes.find(({ isDefault }) => isDefault)?.def ?? DEFAULT_THEME_DEF),
    isUsed: usedTemplate(kind) === null,
  };
}

/** The id of the template in which such content is shown; null when none was chosen. */
export const usedTemplate = (kind: TemplateKind): string | null => useStudio.getState().state?.settings[`templates.${kind}`] ?? null;
