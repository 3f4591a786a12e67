/**
 * Portuguese messages for importing songs and presentations. `fileProblem` wraps another message,
 * putting the file in front of `{problem}`. In `onSlides`, `count` only chooses "Slide" or
 * "Slides" and is not shown; the numbers themselves come as the text `{slides}`, so slides 2 and 5
 * need a count of 2 and a list such as "2, 5". The notices on skipped content say how to get it in
 * after all.
 */
export const importMain = {
  fileProblem: '{file}: {problem}',
  notSongFile: '{name}: não é um arquivo de música que o Orvella consiga ler',
  badXml: '{what} não é um XML válido (linha {line}: {reason}).',
  manyLanguages: '"{name}" tem letra em {count} idiomas; só o primeiro ({language}) foi importado.',
  arrangements: '"{name}" tem {count} arranjos; "{used}" foi usado.',
  onlyPptx: 'Só arquivos .pptx podem ser importados; salve primeiro os arquivos .ppt antigos como .pptx',
  pptxEncrypted:
    '"{name}" está protegido por senha ou criptografado. Abra-o no PowerPoint, remova a senha (Arquivo › Informações › Proteger Apresentação), salve e importe de novo.',
  pptxOld:
    '"{name}" é um PowerPoint antigo (.ppt) ou outro arquivo do Office, não um .pptx. Abra-o no PowerPoint, salve como .pptx e importe de novo.',
  onSlides: { one: 'Slide {slides}: {message}', other: 'Slides {slides}: {message}' },
  noSlides: 'A apresentação não tem slides que possam ser importados.',
  pptxLinkedVideo:
    'Um vídeo vinculado não está dentro do arquivo e foi deixado de fora; adicione o arquivo de vídeo à biblioteca separadamente.',
  pptxEmbeddedVideo: 'Um vídeo incorporado foi deixado de fora. Importe de novo com “manter o vídeo incorporado” para incluí-lo.',
};
