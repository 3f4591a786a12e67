/**
 * Spanish text for turning sermon notes into slides. madeWithWarning repeats the sentence in made
 * and appends the warning after a dot, so a wording change belongs in both. The example uses \n
 * for line breaks and follows the rules given in intro: its first line becomes the title, its
 * numbered lines become points and "Jos 1:9" becomes a Scripture slide.
 */
export const notes = {
  title: 'Diapositivas a partir de las notas del sermón',
  made: {
    one: '{count} diapositiva de “{title}” agregada al culto en {seconds} s',
    other: '{count} diapositivas de “{title}” agregadas al culto en {seconds} s',
  },
  madeWithWarning: {
    one: '{count} diapositiva de “{title}” agregada al culto en {seconds} s · {warning}',
    other: '{count} diapositivas de “{title}” agregadas al culto en {seconds} s · {warning}',
  },
  cloud: 'Claude lee las notas; si no se puede conectar, el bosquejo se lee aquí.',
  local: 'El bosquejo se lee en esta computadora (títulos, puntos numerados, referencias).',
  openFile: 'Abrir un archivo…',
  making: 'Creando diapositivas…',
  make: 'Crear diapositivas',
  intro:
    'Pegue las notas tal como están. La primera línea se convierte en el título; las líneas numeradas o con viñetas, en puntos; las referencias, en diapositivas de Escrituras.',
  label: 'Notas del sermón',
  example:
    'Fe en lugar de miedo\nTexto: Jos 1:9\n\n1. Dios está con nosotros — Isa 41:10\n2. El miedo se achica cuando recordamos lo que Dios ha hecho\n3. La fe da el siguiente paso — Heb 11:8',
};
