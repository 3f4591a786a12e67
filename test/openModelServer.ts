import { openService } from './openService.ts';
import { smallModel } from './smallModels.ts';

/** The public folder of speech models: whatever is asked for, it is the small one. `environment` leads the program to it. */
export async function openModelServer(model = smallModel()) {
  let breaksAt = model.length;
  /** Where in the file each request wanted to begin. */
  const asked: number[] = [];
  const { address, ...service } = await openService(({ headers }, response) => {
    const from = Number(/^bytes=(\d+)-$/.exec(headers.range ?? '')?.[1] ?? 0);
    asked.push(from);
    const range = { 'content-range': `bytes ${from}-${model.length - 1}/${model.length}` };
    response.writeHead(from > 0 ? 206 : 200, { 'content-length': model.length - from, ...(from > 0 && range) });
    if (breaksAt === model.length) response.end(model.subarray(from));
    else response.write(model.subarray(from, breaksAt), () => setTimeout(() => response.destroy(), 100));
  });
  return {
    ...service,
    asked,
    /** The line is cut when so many bytes of the file have been sent. */
    breakAt(bytes = model.length) {
      breaksAt = bytes;
    },
    environment: { ORVELLA_MODEL_URL: address },
  };
}
