/*
 * Hands the command line to the migration tool, prints its text and exits with its status.
 */
import { homedir } from 'node:os';
import { migrationTool } from '../library/migrationTool.ts';

const { status, text } = migrationTool(process.argv.slice(2), {
  environment: process.env,
  platform: process.platform,
  home: homedir(),
});
if (status === 0) console.log(text);
else console.error(text);
process.exitCode = status;
