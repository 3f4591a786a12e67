/**
 * Spanish explanations for actions that cannot go ahead, mostly naming the step to take first.
 * Output and port limits come in through {max} and {min}, but the PIN length is written out as
 * "seis", so a change of length needs a new text. followUnreachable adds its own full stop after
 * {reason}, which suits a reason without one.
 */
export const errors = {
  createServiceFirst: 'Primero cree un culto',
  onlyService: 'Este es el único culto. Cree otro antes de eliminarlo.',
  keyFormat: 'Una tonalidad es una nota, como G, Bb o F#m',
  stopBeforeRestore: 'Primero detenga la transmisión y la grabación: restaurar reinicia Orvella.',
  nothingInPreview: 'No hay nada en la vista previa. Primero haga clic en un elemento.',
  nothingAfter: 'Todavía no hay nada después de "{title}". Agregue un elemento debajo para mostrarlo.',
  defaultThemeDelete: 'El tema predeterminado no se puede eliminar. Primero elija otro tema como predeterminado.',
  chordsMismatch: 'Los acordes de "{label}" no coinciden con la letra: necesitan las mismas palabras y las mismas líneas en blanco',
  maxOutputs: 'Orvella maneja hasta {max} salidas',
  portRange: 'Elija un puerto de {min} a {max}',
  pinDigits: 'El PIN tiene seis dígitos',
  followUnreachable: 'No se pudo conectar con {leader}: {reason}. ¿Está activado su control remoto?',
};
