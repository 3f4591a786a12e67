/**
 * Portuguese descriptions of slide elements and stage boxes, written to be understood without
 * seeing them. Position and size come in as `{x}`, `{y}`, `{w}` and `{h}`, with no unit in the
 * text, so a unit has to be part of the value.
 */
export const a11y = {
  moved: '{name} movido para a posição {position} de {count}',
  textBox: 'Caixa de texto “{text}”',
  textBoxEmpty: 'Caixa de texto vazia',
  image: 'Imagem',
  ellipse: 'Elipse',
  line: 'Linha',
  rectangle: 'Retângulo',
  element: '{element}, em {x}, {y}, {w} por {h}',
  stageBox: '{name}, a {x} da esquerda, {y} do topo, {w} de largura, {h} de altura',
};
