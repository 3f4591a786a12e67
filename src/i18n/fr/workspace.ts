/**
 * French texts for the workspace: choosing several items, adding, moving, duplicating and removing
 * them, and deleting sections or library files. Texts about a number of items are objects with
 * `one` and `other`, and `count` selects the form. A form may leave the number out: with 1 element
 * `deleteSectionAll` reads "son élément", with 3 it reads "ses 3 éléments", yet `Placeholders`
 * asks for `count` in both cases. The other placeholders are read from `other` alone, so `{title}`
 * and `{services}` need to stand there too. The confirmations also promise what Ctrl+Z restores
 * and what stays on disk, so they have to change along with that behaviour.
 */
export const workspace = {
  serviceSlides: 'Diapositives du culte',
  moreCount: '+{count}',
  selected: { one: '{count} sélectionné', other: '{count} sélectionnés' },
  selectionHint: 'Ctrl+clic ajoute ou retire un élément, Maj+clic prend une suite. Faites glisser l’un d’eux pour les déplacer tous.',
  addedCount: { one: '{count} élément ajouté au culte', other: '{count} éléments ajoutés au culte' },
  dropAt: 'Position {n}',
  actionsForChosen: { one: 'Actions pour {count} sélectionné', other: 'Actions pour {count} sélectionnés' },
  addingToHint: 'Ajouter au culte, Ctrl+Entrée et les menus ⋯ placent les éléments à la fin de {section}',
  deleteSectionAll: { one: 'Supprimer la section et son élément…', other: 'Supprimer la section et ses {count} éléments…' },
  deleteSectionConfirm: {
    one: 'Retirer la section {title} et son élément de ce culte ? Le chant ou le fichier reste dans la bibliothèque. Ctrl+Z les remet.',
    other:
      'Retirer la section {title} et ses {count} éléments de ce culte ? Les chants et fichiers restent dans la bibliothèque. Ctrl+Z les remet.',
  },
  removeChosen: { one: 'Retirer {count} élément du culte', other: 'Retirer {count} éléments du culte' },
  duplicateChosen: { one: 'Dupliquer {count} élément', other: 'Dupliquer {count} éléments' },
  moveChosen: { one: 'Déplacer {count} élément vers la section', other: 'Déplacer {count} éléments vers la section' },
  addToService: 'Ajouter au culte',
  deleteChosenFromLibrary: {
    one: 'Supprimer {count} fichier de la bibliothèque…',
    other: 'Supprimer {count} fichiers de la bibliothèque…',
  },
  usedInServices: {
    one: '{count} élément de culte l’utilise ({services}). Il reste dans son culte, marqué manquant.',
    other: '{count} éléments de culte l’utilisent ({services}). Ils restent dans leurs cultes, marqués manquants.',
  },
  deleteUndo: 'Ctrl+Z le rétablit. Le fichier reste sur le disque jusqu’au nettoyage des médias non liés.',
  scheduleChosen: { one: 'Programmer {count} élément en séquence…', other: 'Programmer {count} éléments en séquence…' },
  notYet: 'Pas encore là. Ce que vous tapez sous {name} va directement aux écrans.',
};
