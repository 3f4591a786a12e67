/**
 * French descriptions of moves and shapes in words; element, for instance, gives "Image, à 10, 20,
 * 300 sur 200", position before size.
 */
export const a11y = {
  moved: '{name} déplacé en position {position} sur {count}',
  textBox: 'Zone de texte « {text} »',
  textBoxEmpty: 'Zone de texte vide',
  image: 'Image',
  ellipse: 'Ellipse',
  line: 'Ligne',
  rectangle: 'Rectangle',
  element: '{element}, à {x}, {y}, {w} sur {h}',
  stageBox: '{name}, à {x} depuis la gauche, {y} depuis le haut, {w} de large, {h} de haut',
};
