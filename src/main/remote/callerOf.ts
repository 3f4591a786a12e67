import type { PairedClient } from '../../shared/remote/clients.ts';
import type { Caller } from '../cloud/CallGate.ts';

/** How the gate knows a paired device. */
export const callerOf = ({ kind }: PairedClient): Caller => (kind === 'remote' ? 'phone' : 'controlApp');
