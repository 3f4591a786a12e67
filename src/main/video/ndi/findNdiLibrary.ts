/*
 * Builds an ordered list of paths where the library may lie and picks the first that is a file.
 * What it knows of the computer comes through a probe, so it can search as if on another system.
 * Runtime folders from the environment come first, then the system's usual places, then our own
 * setting.
 */
import { statSync } from 'node:fs';
import { posix, win32 } from 'node:path';

/** The computer on which the library is looked for. */
export interface SystemProbe {
  platform: NodeJS.Platform;
  arch: string;
  environment: NodeJS.ProcessEnv;
  /**
   * Handed to `find` as a bare function, so it cannot rely on `this`.
   */
  isFile(path: string): boolean;
}

export const systemProbe = (environment = process.env): SystemProbe => ({
  platform: process.platform,
  arch: process.arch,
  environment,
  isFile: (path) => statSync(path, { throwIfNoEntry: false })?.isFile() ?? false,
});

export function ndiLibraryName({ platform, arch }: Pick<SystemProbe, 'platform' | 'arch'>, version = 6): string {
  if (platform === 'win32') return `Processing.NDI.Lib.${arch === 'ia32' ? 'x86' : 'x64'}.dll`;
  return platform === 'darwin' ? 'libndi.dylib' : `libndi.so.${version}`;
}

/** Where the library may be, the best place first. */
export function ndiCandidates(probe: SystemProbe): string[] {
  const { platform, arch, environment } = probe;
  // By the probed system, not the running one: Windows paths get their backslashes on Linux too.
  const { join } = platform === 'win32' ? win32 : posix;
  const name = ndiLibraryName(probe);
  const candidates = [6, 5].flatMap((version) => {
    const folder = environment[`NDI_RUNTIME_DIR_V${version}`];
    // On Linux the version is part of the file name, so the V5 folder is searched for libndi.so.5.
    return folder ? join(folder, ndiLibraryName(probe, version)) : [];
  });
  if (platform === 'win32') {
    const folder = join(environment.ProgramFiles ?? 'C:\\Program Files', 'NDI');
    for (const version of [6, 5]) {
      candidates.push(
        join(folder, `NDI ${version} Runtime`, `v${version}`, name),
        join(folder, `NDI ${version} Tools`, 'Runtime', name),
        join(folder, `NDI ${version} SDK`, 'Bin', arch === 'ia32' ? 'x86' : 'x64', name),
      );
    }
  } else if (platform === 'darwin') {
    candidates.push('/Library/NDI SDK for Apple/lib/macOS/libndi.dylib', '/usr/local/lib/libndi.dylib');
  } else {
    for (const file of ['libndi.so.6', 'libndi.so.5', 'libndi.so']) candidates.push(`/usr/lib/${file}`, `/usr/local/lib/${file}`);
  }
  const own = environment.ORVELLA_NDI_LIB;
  // The setting may be the file or its folder, so both are tried; a folder by itself does not pass
  // `isFile`.
  return own ? [...candidates, own, join(own, name)] : candidates;
}

/** The library comes with the vendor's free tools; null where nobody has installed them. */
export const findNdiLibrary = (probe: SystemProbe): string | null => ndiCandidates(probe).find(probe.isFile) ?? null;
