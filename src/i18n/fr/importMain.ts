/**
 * Reports in French what went wrong or was left out while importing songs and PowerPoint files.
 * Some entries are wrappers around another message: fileProblem puts a file name before {problem},
 * and onSlides puts slide numbers before {message}. onSlides shows no count, so the number of
 * slides only picks the form: slides '2, 5' need 'Diapositives 2, 5 : …'. Menu names in the
 * password instructions follow PowerPoint's French menus, so they should not be reworded freely.
 */
export const importMain = {
  fileProblem: '{file} : {problem}',
  notSongFile: '{name} : ce n’est pas un fichier de chant qu’Orvella sait lire',
  badXml: '{what} n’est pas un XML valide (ligne {line} : {reason}).',
  manyLanguages: '« {name} » contient des paroles en {count} langues ; seule la première ({language}) a été importée.',
  arrangements: '« {name} » a {count} arrangements ; « {used} » a été utilisé.',
  onlyPptx: 'Seuls les fichiers .pptx peuvent être importés ; enregistrez d’abord les anciens fichiers .ppt en .pptx',
  pptxEncrypted:
    '« {name} » est protégé par un mot de passe ou chiffré. Ouvrez-le dans PowerPoint, retirez le mot de passe (Fichier › Informations › Protéger la présentation), enregistrez-le et importez-le de nouveau.',
  pptxOld:
    '« {name} » est un ancien fichier PowerPoint (.ppt) ou un autre fichier Office, pas un .pptx. Ouvrez-le dans PowerPoint, enregistrez-le en .pptx, puis importez-le de nouveau.',
  onSlides: { one: 'Diapositive {slides} : {message}', other: 'Diapositives {slides} : {message}' },
  noSlides: 'La présentation ne contient aucune diapositive importable.',
  pptxLinkedVideo:
    'Une vidéo liée ne se trouve pas dans le fichier et a été ignorée ; ajoutez le fichier vidéo à la bibliothèque séparément.',
  pptxEmbeddedVideo: 'Une vidéo incorporée a été ignorée. Importez de nouveau avec « conserver la vidéo incorporée » pour l’inclure.',
};
