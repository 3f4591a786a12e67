/*
 * Lists this computer's IPv4 addresses by rank, lowest first, after dropping internal and
 * self-assigned ones.
 */
import { type NetworkInterfaceInfo, networkInterfaces } from 'node:os';

/** Adapters that lead to no phone. */
const VIRTUAL = /vEthernet|WSL|Hyper-V|VirtualBox|VMware|Loopback|Bluetooth|Tailscale|ZeroTier|vpn|docker/i;

type Address = Pick<NetworkInterfaceInfo, 'address' | 'family' | 'internal'>;

/** Where other devices find this computer, the best one first. */
export const lanAddresses = (interfaces: NodeJS.Dict<Address[]> = networkInterfaces()): string[] =>
  Object.entries(interfaces)
    .flatMap(([name, addresses = []]) => addresses.map((info) => ({ ...info, rank: rankOf(info.address) + (VIRTUAL.test(name) ? 10 : 0) })))
    .filter(({ family, internal, address }) => family === 'IPv4' && !internal && !address.startsWith('169.254.'))
    .sort((one, other) => one.rank - other.rank)
    .map(({ address }) => address);

function rankOf(address: string): number {
  if (address.startsWith('192.168.')) return 0;
  return address.startsWith('10.') ? 1 : 2;
}
