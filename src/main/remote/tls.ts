import { mkdir, readFile } from 'node:fs/promises';
import { hostname } from 'node:os';
import { dirname } from 'node:path';
import { createSecureContext } from 'node:tls';
import type { Log } from '../base/log.ts';
import { reasonOf } from '../base/reasonOf.ts';
import { writeAsideSync } from '../base/writeAside.ts';
import { lanAddresses } from './lanAddresses.ts';

const VALID_FOR_MS = 10 * 365 * 24 * 60 * 60 * 1000;

/** PEM texts. */
export interface Certificate {
  key: string;
  cert: string;
}

/** The certificate of this computer, which is made when the file is not there. Null when there can be none. */
export async function tls(file: string, log: Pick<Log, 'warn'>): Promise<Certificate | null> {
  try {
    const stored = await readFile(file, 'utf8').catch((error) => {
      if (error.code === 'ENOENT') return null;
      throw error;
    });
    const certificate: Certificate = stored === null ? await make() : JSON.parse(stored);
    // A file that was changed by hand is found out here, not by every phone.
    createSecureContext(certificate);
    if (stored === null) {
      await mkdir(dirname(file), { recursive: true });
      writeAsideSync(file, JSON.stringify(certificate));
    }
    return certificate;
  } catch (error) {
    log.warn(`HTTPS certificate unavailable: ${reasonOf(error)}`);
    return null;
  }
}

async function make(): Promise<Certificate> {
  // Loaded by the one start that needs it.
  const { generate } = await import('selfsigned');
  const names = ['localhost', hostname()].map((value) => ({ type: 2, value }) as const);
  const addresses = ['127.0.0.1', ...lanAddresses()].map((ip) => ({ type: 7, ip }) as const);
  const made = await generate([{ name: 'commonName', value: `Orvella on ${hostname()}` }], {
    algorithm: 'sha256',
    keySize: 2048,
    notAfterDate: new Date(Date.now() + VALID_FOR_MS),
    extensions: [
      { name: 'basicConstraints', cA: false, critical: true },
      { name: 'keyUsage', digitalSignature: true, keyEncipherment: true, critical: true },
      { name: 'extKeyUsage', serverAuth: true },
      { name: 'subjectAltName', altNames: [...names, ...addresses] },
    ],
  });
  return { key: made.private, cert: made.cert };
}
