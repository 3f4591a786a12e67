/**
 * Spanish text for Bible verses that the AI hears and suggests. Two kinds of pause are kept apart:
 * pauseHint stops suggestions while captions carry on, whereas holdHint keeps finding verses but
 * puts none live. In autoLiveHint the sentence has no percent sign of its own, so {percent} has to
 * bring it, as in "90 %". blockedUnsure and timingFound are lower-case fragments, not sentences.
 */
export const suggestions = {
  label: 'Sugerencias de la IA',
  listening: 'Escuchando',
  notListening: 'Sin escuchar',
  auto: 'Auto',
  said: 'referencia',
  liveHint: 'En vivo ({key})',
  wanted: 'El predicador nombró la {version}, que no está en esta computadora: se muestra en {shown}.',
  preacherVersionHint:
    'Los versículos que lee el predicador aparecen en la versión que nombra, hasta que nombre otra. Haga clic para volver a la versión de la iglesia.',
  autoLiveOn: 'En vivo automático: sí',
  autoLiveHint:
    'Sí: un versículo oído con {percent} de seguridad o más sale en vivo solo, sin Enter. No: los versículos esperan aquí. El umbral está en Ajustes → IA y subtítulos.',
  pauseHint: 'En pausa, la IA sigue oyendo (los subtítulos siguen) pero no sugiere ni muestra nada hasta que la reanude',
  hold: 'Pausar proyección',
  holdHint: 'Mantener lo que está en vivo: la IA deja de poner versículos hasta que lo reanude (los sigue encontrando)',
  heldManual: 'Proyección en pausa: usted cambió el vivo',
  modeAssist: 'Asistente de IA',
  blockedUnsure: 'por debajo del umbral del vivo automático',
  timingFound: 'encontrado {ms} ms después de las palabras',
};
