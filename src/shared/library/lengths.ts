/** Two digits at least. */
export const pad = (whole: number): string => String(whole).padStart(2, '0');

/** A length of time: "5:00", "1:02:05". A clock that runs has two digits for its minutes: "05:00". */
export function formatSeconds(seconds: number, { padMinutes = false } = {}): string {
  const total = Math.max(0, Math.round(seconds));
  const [hours, minutes] = [Math.floor(total / 3600), Math.floor(total / 60) % 60];
  const before = hours > 0 ? `${hours}:${pad(minutes)}` : padMinutes ? pad(minutes) : minutes;
  return `${before}:${pad(total % 60)}`;
}

/** Of a film or a sound: minutes are not made into hours, "75:03". */
export function formatMinutes(seconds: number): string {
  const total = Math.round(seconds);
  return `${Math.floor(total / 60)}:${pad(total % 60)}`;
}
