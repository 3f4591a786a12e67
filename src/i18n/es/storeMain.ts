/**
 * Spanish messages for failed store downloads, which keep a refused, an interrupted and a damaged
 * transfer apart.
 */
export const storeMain = {
  noTheme: 'La tienda no envió un tema para este tercio inferior',
  noFile: 'La tienda no envió un archivo para este elemento',
  refused: 'Se rechazó la descarga ({status}). Intente de nuevo en un minuto.',
  cutShort: 'La descarga se interrumpió. Intente de nuevo.',
  damaged: 'La descarga se dañó en el camino. Intente de nuevo.',
};
