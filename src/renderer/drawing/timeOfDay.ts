/** "9:05 AM" or "09:05", in the reader's language. */
export const timeOfDay = (at: number, format: '12h' | '24h', locale: string): string =>
  new Date(at).toLocaleTimeString(locale, { hour: 'numeric', minute: '2-digit', hourCycle: format === '12h' ? 'h12' : 'h23' });
