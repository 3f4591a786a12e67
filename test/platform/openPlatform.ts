import { LicensedService } from '../LicensedService.ts';
import { answerWith, openService } from '../openService.ts';

const ROOT = '/api/v1/presenter';
const BIBLES = `${ROOT}/bible/v1`;

/** The platform, which knows one church by its token. `environment` leads the program there. */
export async function openPlatform({ token }: { token: string }) {
  const bibles = new LicensedService();
  const { address, ...service } = await openService(({ url = '', headers }, response) => {
    if (headers.authorization !== `Bearer ${token}`) answerWith(response, [401, { code: 'unauthorized', message: 'Sign in first' }]);
    else if (url.startsWith(BIBLES)) answerWith(response, bibles.answer(url.slice(BIBLES.length)));
    else answerWith(response, [404, { code: 'not_found', message: 'No such route' }]);
  });
  return { ...service, bibles, environment: { MERIDEX_PRESENTER_API: `${address}${ROOT}` } };
}
