import { useState } from 'react';
import type { BuiltDialog, DialogRequest } from '../../kit/dialogRequest.ts';
import { useStudio } from '../../kit/studio.ts';
import { TemplateDesigner } from '../templates/TemplateDesigner.tsx';
import { ThemeEditor } from '../themes/ThemeEditor.tsx';

interface LookEditorProps {
  /** Null begins a new theme. */
  themeId: string | null;
  onClose: () => void;
  /** Another dialog takes the place of this one. */
  onLeave: (next: DialogRequest<BuiltDialog>) => void;
}

/** A theme in its editor; a template, which is a theme too, in its own. */
export function LookEditor({ themeId, onClose, onLeave }: LookEditorProps) {
  const [layout] = useState(() => useStudio.getState().state?.themes.find(({ id }) => id === themeId)?.def.layout);
  if (!layout) return <ThemeEditor themeId={themeId} onClose={onClose} />;
  return <TemplateDesigner themeId={themeId} templateKind={layout.kind} onClose={onClose} onLeave={onLeave} />;
}
