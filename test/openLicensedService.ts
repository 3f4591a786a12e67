import { LicensedService } from './LicensedService.ts';
import { answerWith, openService } from './openService.ts';

const KEY = 'the-key-of-the-church';

/** The service for licensed Bibles, which knows one key, and the place where displays are reported. `environment` leads the program there. */
export async function openLicensedService() {
  const bibles = new LicensedService();
  /** What each report said, in the order in which they came. */
  const reports: URLSearchParams[] = [];
  const { address, ...service } = await openService(({ url = '', headers }, response) => {
    const isReport = url.startsWith('/f3?');
    if (isReport) reports.push(new URLSearchParams(url.slice('/f3?'.length)));
    if (isReport) answerWith(response, [200, '']);
    else if (headers['api-key'] !== KEY) answerWith(response, [403, { statusCode: 403, error: 'Forbidden', message: 'bad api-key' }]);
    else answerWith(response, bibles.answer(url.replace('/v1', '')));
  });
  // Nor is the real open-Bible site asked.
  const environment = { EBIBLE_URL: address, API_BIBLE_KEY: KEY, API_BIBLE_URL: `${address}/v1`, API_BIBLE_FUMS_URL: `${address}/f3` };
  return { ...service, bibles, reports, environment };
}
