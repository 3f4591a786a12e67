/** Whatever else is typed never appears. */
export function keepDigits(input: HTMLInputElement): string {
  const digits = input.value.replace(/\D/g, '');
  // Writing the same text again would move the cursor to its end.
  if (digits !== input.value) input.value = digits;
  return digits;
}
