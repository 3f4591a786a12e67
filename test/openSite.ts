import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { onTestFinished } from 'vitest';

const page = (body: string) => `<!doctype html><meta charset="utf-8"><title>Church</title>
<style>body { margin: 0; font: 80px sans-serif; color: #fff }</style>${body}`;

/** Everybody else is asked to sign in. It is remembered for a day. */
const signIn = page(`<body style="background:#204080">
<form method="post" action="/"><input name="name" autofocus style="font:inherit;width:900px"><button style="font:inherit">Sign in</button></form>`);

/** Red above, green below the first screen. A click turns the red blue. */
const inside = (name: string) =>
  page(`<div id="top" style="height:1080px;background:#c00000" onmousedown="this.style.background='#0000c0'">Welcome ${name}</div>
<div style="height:3000px;background:#00a000"></div>`);

/** Its list is green, and as large as the page. */
const choice = page(`<body style="background:#c00000"><select style="font:inherit;width:900px">
<option style="background:#00a000;color:#00a000;height:900px;width:1900px">Once</select>`);

/** Wants everything that a page can want of a computer, and shows what it got. Green: nothing, and it goes on all the same. */
const greedy = page(`<body style="background:#c00000"><a id="mail" href="mailto:a@example.org">Write to us</a><script>
alert('Stay here'); confirm('Leave?');
open('mailto:a@example.org'); mail.click(); location.href = 'file:///etc/passwd';
const refused = (wish) => wish.then(() => 'granted', () => 'refused');
Promise.all([
  refused(navigator.mediaDevices.getUserMedia({ audio: true })),
  refused(navigator.mediaDevices.getDisplayMedia()),
  refused(navigator.clipboard.readText()),
  refused(new Promise((yes, no) => navigator.geolocation.getCurrentPosition(yes, no))),
  refused(fetch('http://studio.localhost/')),
  'orv' in window || 'orvOutput' in window || 'orvellaShell' in window ? 'ours' : 'refused',
]).then((got) => { if (got.every((one) => one === 'refused')) document.body.style.background = '#00a000'; else document.title = got; });
</script>`);

/** A web site of this computer, where the operator signs in with his name. */
export async function openSite() {
  const server = createServer(async (request, response) => {
    response.setHeader('Content-Type', 'text/html');
    if (request.method === 'POST') {
      let form = '';
      for await (const piece of request) form += piece;
      response.writeHead(303, { 'Set-Cookie': `${form}; Max-Age=86400; HttpOnly`, Location: '/' });
      response.end();
      return;
    }
    if (request.url === '/greedy') return void response.end(greedy);
    if (request.url === '/choice') return void response.end(choice);
    const [, name] = /name=(\w+)/.exec(request.headers.cookie ?? '') ?? [];
    response.end(name ? inside(name) : signIn);
  }).listen(0, '127.0.0.1');
  await once(server, 'listening');
  onTestFinished(() => void server.close().closeAllConnections());
  // biome-ignore lint/plugin: it listens on a port
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
}
