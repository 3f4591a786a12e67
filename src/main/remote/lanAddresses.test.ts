/*
 * Gives made-up network adapters to `lanAddresses` and checks which addresses stay and in what
 * order.
 */
import { expect, test } from 'vitest';
import { lanAddresses } from './lanAddresses.ts';

test('the first address is the one that a phone on the Wi-Fi reaches', () => {
  const at = (address: string, family: 'IPv4' | 'IPv6' = 'IPv4') => ({ address, family, internal: address.startsWith('127.') });
  const interfaces = {
    lo: [at('127.0.0.1')],
    'Office VPN': [at('10.0.0.5')],
    bridge: [at('172.17.0.1')],
    asleep: [at('169.254.7.7')],
    wifi: [at('fe80::1', 'IPv6'), at('192.168.1.20')],
  };
  // The ranks are 0 for wifi, 2 for the bridge and 1 + 10 for the VPN.
  expect(lanAddresses(interfaces)).toEqual(['192.168.1.20', '172.17.0.1', '10.0.0.5']);
});
