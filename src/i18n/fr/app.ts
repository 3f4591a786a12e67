/**
 * French text for moving to the workspace and for reporting a studio window that was reloaded. The
 * unit follows {seconds}, so the slot takes a bare number: 3 gives 'en 3 s'.
 */
export const app = {
  skipToWorkspace: 'Aller à l’espace de travail',
  workspace: 'Espace de travail',
  studioRecoveredCrashed: 'La fenêtre du studio a planté et a été rechargée en {seconds} s. Vos sorties ont continué de fonctionner.',
  studioRecoveredHung: 'La fenêtre du studio ne répondait plus et a été rechargée en {seconds} s. Vos sorties ont continué de fonctionner.',
  studioRecoveredWhy:
    'La fenêtre du studio s’est fermée ({reason}) et a été rechargée en {seconds} s. Vos sorties ont continué de fonctionner.',
};
