/**
 * Puts an element's name, position and size into words, with a placeholder for each value.
 */
export const a11y = {
  moved: '{name} moved to {position} of {count}',
  textBox: 'Text box “{text}”',
  textBoxEmpty: 'Text box “empty”',
  image: 'Image',
  ellipse: 'Ellipse',
  line: 'Line',
  rectangle: 'Rectangle',
  element: '{element}, at {x}, {y}, {w} by {h}',
  stageBox: '{name}, at {x} across, {y} down, {w} wide, {h} high',
} as const;
