/**
 * Spanish for element names and positions. The empty text box says `vacío` without the quotes that
 * English has, a difference the catalog test does not compare.
 */
export const a11y = {
  moved: '{name} movido a la posición {position} de {count}',
  textBox: 'Cuadro de texto “{text}”',
  textBoxEmpty: 'Cuadro de texto vacío',
  image: 'Imagen',
  ellipse: 'Elipse',
  line: 'Línea',
  rectangle: 'Rectángulo',
  element: '{element}, en {x}, {y}, {w} por {h}',
  stageBox: '{name}, a {x} desde la izquierda, {y} desde arriba, {w} de ancho, {h} de alto',
};
