/** The PIN with which this address was opened; it leaves the address bar, so that nobody reads or shares it there. */
export function urlPin(): string | null {
  const { pathname, searchParams, hash } = new URL(location.href);
  const pin = searchParams.get('pin');
  if (pin === null) return null;
  searchParams.delete('pin');
  const rest = searchParams.toString();
  history.replaceState(history.state, '', pathname + (rest && `?${rest}`) + hash);
  return pin.replace(/\D/g, '') || null;
}
