/**
 * Spanish messages for problems and remarks while importing songs and presentations. fileProblem
 * is a frame that puts a file name before another message, giving for example "culto.pptx: La
 * presentación no tiene diapositivas que se puedan importar." onSlides has one and other forms but
 * no {count}: the number of slides decides between "Diapositiva" and "Diapositivas", while
 * {slides} carries the slide numbers themselves.
 */
export const importMain = {
  fileProblem: '{file}: {problem}',
  notSongFile: '{name}: no es un archivo de canción que Orvella pueda leer',
  badXml: '{what} no es un XML válido (línea {line}: {reason}).',
  manyLanguages: '"{name}" tiene letra en {count} idiomas; solo se importó el primero ({language}).',
  arrangements: '"{name}" tiene {count} arreglos; se usó "{used}".',
  onlyPptx: 'Solo se pueden importar archivos .pptx; primero guarde los archivos .ppt antiguos como .pptx',
  pptxEncrypted:
    '"{name}" está protegido con contraseña o cifrado. Ábralo en PowerPoint, quite la contraseña (Archivo › Información › Proteger presentación), guárdelo e impórtelo de nuevo.',
  pptxOld:
    '"{name}" es un PowerPoint antiguo (.ppt) u otro archivo de Office, no un .pptx. Ábralo en PowerPoint, guárdelo como .pptx e impórtelo de nuevo.',
  onSlides: { one: 'Diapositiva {slides}: {message}', other: 'Diapositivas {slides}: {message}' },
  noSlides: 'La presentación no tiene diapositivas que se puedan importar.',
  pptxLinkedVideo: 'Un video vinculado no está dentro del archivo y se omitió; agregue el archivo de video a la biblioteca por separado.',
  pptxEmbeddedVideo: 'Se omitió un video incrustado. Importe de nuevo con “conservar el video incrustado” para incluirlo.',
};
