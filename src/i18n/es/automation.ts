/**
 * Spanish texts for schedules and for the device that plays them. They tell users the rules:
 * schedules play only while that device is on with Orvella open, and on its own screens; a web
 * player skips and logs the times it missed while off; the highest priority goes first. `badge`
 * and `badgeLabel` differ only in the capital letter. `targetItem` is a bare `{title}`, so there
 * is nothing in it to translate, and `targetItems` adds `en orden` only where there are several.
 */
export const automation = {
  tab: 'Automatización',
  deviceThis: 'Este equipo ejecuta la automatización',
  becomeDevice: 'Hacer de este equipo el de automatización',
  becomeDeviceConfirm:
    'Las programaciones se reproducirán desde este equipo en lugar de {name}. Debe estar encendido, con Orvella abierto, a esas horas. ¿Continuar?',
  playerIsDevice:
    'Un reproductor web reproduce cada programación a su hora en su propia pantalla, sin computadora. Las horas perdidas mientras estaba apagado se omiten y se registran; para ejecutar una ahora, convierta un equipo en el dispositivo de automatización.',
  needsLaptop:
    'Las programaciones solo se reproducen mientras el equipo de automatización está encendido con Orvella abierto, y en sus propias pantallas y salidas.',
  runNow: 'Ejecutar ahora',
  schedulesTitle: 'Programaciones',
  empty:
    'Aún no hay programaciones. Use ⋯ → Programar… en un elemento del culto, una sección, filas elegidas o un archivo, o programe todo el culto aquí.',
  scheduleService: 'Programar este culto…',
  cancelConfirm: '¿Cancelar la programación {name}? No se volverá a reproducir.',
  badge: 'Programado {when}',
  badgeLabel: 'programado {when}',
  dialogNew: 'Programar {name}',
  slideSeconds: 'Cada imagen o diapositiva, segundos',
  priority: 'Prioridad (la más alta va primero)',
  targetItem: '{title}',
  targetItems: { one: '{count} elemento de {service}', other: '{count} elementos de {service}, en orden' },
  targetDrafts: { one: '{count} archivo o tercio inferior', other: '{count} archivos o tercios inferiores, en orden' },
};
