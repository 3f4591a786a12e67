export const aiMain = {
  claudeOffline: 'No se pudo conectar con Claude: esta computadora parece estar sin conexión. Orvella sigue con sus reglas sin conexión.',
  claudeRateLimit:
    'Claude está ocupado (se alcanzó el límite de solicitudes); Orvella lo intentará de nuevo en breve y mientras tanto usa sus reglas sin conexión.',
  deepgramKeyRefused:
    'Deepgram rechazó la clave de API. Revise DEEPGRAM_API_KEY en el archivo .env; la escucha en la nube queda desactivada hasta que se corrija.',
  cloudListeningStopped: 'La escucha en la nube se detuvo ({reason}); escuchando en esta computadora',
  noSpeechModel: 'No hay ningún modelo de voz en esta computadora. Descargue uno en Configuración → IA y subtítulos.',
  modelDamaged:
    'El modelo de voz descargado estaba dañado (no coincidía con su suma de comprobación) y se eliminó. Elija Reintentar para descargarlo de nuevo.',
  modelInterrupted: 'La descarga se interrumpió ({reason}). Elija Reintentar para continuar donde se quedó.',
  modelCutShort: 'La descarga se detuvo antes de terminar ({done} de {total}). Elija Reintentar para continuar donde se quedó.',
  modelNoSpace:
    'No hay suficiente espacio libre: el modelo de voz necesita {need} y la unidad tiene {free}. Libere espacio y elija Reintentar.',
  removedChordLines: {
    one: 'Se quitó {count} línea de acordes o notas que no era letra.',
    other: 'Se quitaron {count} líneas de acordes o notas que no eran letra.',
  },
  notAKey: 'Eso no parece una clave: pegue la clave completa, sin espacios.',
};
