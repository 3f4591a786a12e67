/**
 * French texts for the editor that lays out stage screens. `canvas` carries two forms picked by
 * `count`, while the rest are plain strings or take a `{name}`. The key help appears twice,
 * briefly in `footerHint` and in full in `canvasKeys`, so a changed shortcut has to be reworded in
 * both; the step of 5 per cent is written out in the text and does not follow a value.
 */
export const stageEditor = {
  title: 'Dispositions de l’écran de scène',
  saved: '« {name} » enregistrée',
  footerHint:
    'Faites glisser pour déplacer · faites glisser le coin pour redimensionner · Tab jusqu’à un widget : les flèches le déplacent (Ctrl pour plus), Shift+flèches le redimensionnent · Delete le retire',
  save: 'Enregistrer la disposition',
  noneYet: 'Aucune pour l’instant. Les écrans de scène utilisent la disposition standard.',
  newStandard: '+ Nouvelle à partir du standard',
  newBand: '+ Nouvelle pour les musiciens (accords)',
  canvas: { one: 'Écran de scène : {count} widget', other: 'Écran de scène : {count} widgets' },
  canvasKeys:
    'Tab passe d’un widget à l’autre. Les flèches déplacent le widget, Ctrl avec les flèches de 5 pour cent ; Shift avec les flèches le redimensionne. Delete le retire ; Esc le désélectionne.',
  messagesHint: 'Les messages envoyés à « Scène » apparaissent dans le widget Message, jamais sur les écrans de l’assemblée.',
};
