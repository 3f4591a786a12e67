/**
 * Writes the local time without seconds; in 12h hour 0 reads 12, so 0:05 gives 12:05 AM.
 */
export function formatClock(time: Date, format: '12h' | '24h'): string {
  const [hours, minutes] = [time.getHours(), String(time.getMinutes()).padStart(2, '0')];
  if (format === '24h') return `${String(hours).padStart(2, '0')}:${minutes}`;
  return `${hours % 12 || 12}:${minutes} ${hours < 12 ? 'AM' : 'PM'}`;
}
