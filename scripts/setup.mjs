// Sees to it that everything is here which `npm start` needs and, with --tests, `npm test`. Runs on Node alone.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, lstatSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { findBrowser, findProgram, findXorg } from '../src/desktop/findPrograms.mjs';
import { displayIsMissing } from './displays.mjs';

const here = (/** @type {string} */ path) => fileURLToPath(new URL(`../${path}`, import.meta.url));
const forTests = process.argv.includes('--tests');

// Programs come first: if one is still missing, the process ends there and no packages are
// fetched.
setUpPrograms();
setUpPackages();

function setUpPrograms() {
  // Checked before anything is installed, so that apt-get does not bring another browser in place
  // of the one that was asked for.
  if (process.env.CHROMIUM && !findBrowser()) end(`The setting CHROMIUM names a browser that is not here: ${process.env.CHROMIUM}`);

  const mayInstall = findProgram('apt-get') !== null;
  let missing = missingPrograms();
  // Without root nothing is installed; the sentence at the end then carries the command to type.
  if (missing.length > 0 && mayInstall && process.getuid?.() === 0) {
    console.log(`Installing ${list(missing.map(({ name }) => name))}. This takes a few minutes.`);
    aptGet('update');
    // No shell splits the words here, so "chromium chromium-l10n" has to become two arguments.
    aptGet('install', '--no-install-recommends', ...missing.flatMap(({ debian }) => debian.split(' ')));
    // A failed apt-get only prints its errors and does not stop the script, so this second look
    // decides whether to go on.
    missing = missingPrograms();
  }
  if (missing.length === 0) return;
  const command = mayInstall ? `: sudo apt-get install ${missing.map(({ debian }) => debian).join(' ')}` : '';
  end(`Please install ${list(missing.map(({ name }) => name))}${command}`);
}

/** Each with its packages on Debian and Ubuntu. Debian's browser has its languages apart: the words in its calendar are in them. */
function missingPrograms() {
  const programs = [
    { name: 'a Chromium-family browser', debian: isUbuntu() ? 'chromium-browser' : 'chromium chromium-l10n', path: findBrowser() },
    { name: 'ffmpeg', debian: 'ffmpeg', path: findProgram('ffmpeg') },
  ];
  // Tests on Linux need the virtual display's programs even where a desktop is running.
  if (displayIsMissing() || (forTests && process.platform === 'linux')) {
    const drivers = ['/usr/lib/xorg', '/usr/lib64/xorg'].map((folder) => `${folder}/modules/drivers/dummy_drv.so`);
    programs.push(
      { name: 'the X server', debian: 'xserver-xorg-core', path: findXorg() },
      { name: 'its dummy driver', debian: 'xserver-xorg-video-dummy', path: findProgram(...drivers) },
      { name: 'xrandr', debian: 'x11-xserver-utils', path: findProgram('xrandr') },
      { name: 'openbox', debian: 'openbox', path: findProgram('openbox') },
    );
  }
  if (forTests && process.platform === 'linux') programs.push({ name: 'a C compiler', debian: 'gcc libc6-dev', path: findProgram('cc') });
  return programs.filter(({ path }) => path === null);
}

function aptGet(/** @type {string[]} */ ...task) {
  // Waits up to 300 seconds while another package manager holds the lock. The errors are captured
  // and shown only on failure.
  const { status, stderr } = spawnSync('apt-get', ['-qq', '-o', 'DPkg::Lock::Timeout=300', ...task], {
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    encoding: 'utf8',
  });
  if (status !== 0) console.error(stderr);
}

function setUpPackages() {
  // The record lies inside the folder it describes, so removing node_modules removes it too and
  // the next run installs again.
  const record = here('node_modules/.installed-for');
  const lock = createHash('sha256')
    .update(readFileSync(here('package-lock.json')))
    .digest('hex');
  // Node's version, the platform and the processor count as well as the lock file, because
  // packages can hold binaries built for just one combination.
  const wanted = `${lock} ${process.version} ${process.platform} ${process.arch}\n`;
  if (existsSync(record) && readFileSync(record, 'utf8') === wanted) return;

  // lstat looks at the link itself, where stat would follow it. If nothing is there, the result is
  // undefined and the installation goes on.
  if (lstatSync(here('node_modules'), { throwIfNoEntry: false })?.isSymbolicLink()) {
    end(
      'node_modules is a link, and its packages are not those of this folder: installing here would empty it under everybody. ' +
        'Remove the link and try again, or install where it leads.',
    );
  }
  console.log('Fetching the packages that Orvella is made of. This takes a minute or two.');
  // Its program comes with the package; the script would only fetch what makes it work with graphics cards of one maker.
  const env = { ...process.env, ONNXRUNTIME_NODE_INSTALL: 'skip' };
  // The dev packages are named because npm leaves them out when NODE_ENV is "production".
  const { status } = spawnSync('npm ci --include=dev', { cwd: here(''), env, shell: true, stdio: 'inherit' });
  // The status is null when a signal ended npm; that counts as 1.
  if (status !== 0) process.exit(status ?? 1);
  // Written only after success, so an interrupted installation is repeated.
  writeFileSync(record, wanted);
}

function isUbuntu() {
  // The whole line must match: a derivative with "ID_LIKE=ubuntu" gets Debian's package names.
  return existsSync('/etc/os-release') && /^ID=ubuntu$/m.test(readFileSync('/etc/os-release', 'utf8'));
}

function list(/** @type {string[]} */ names) {
  return new Intl.ListFormat('en').format(names);
}

/** @returns {never} */
function end(/** @type {string} */ sentence) {
  console.error(sentence);
  process.exit(1);
}
