import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { accounts } from './accounts.ts';
import { api } from './api.ts';
import { daily } from './daily.ts';
import { openDb } from './db.ts';
import { files } from './files.ts';
import { points } from './points.ts';
import { presence } from './presence.ts';
import { judge } from './proofs.ts';
import { ranking } from './ranking.ts';
import { records } from './records.ts';
import { realtime } from './rt/socket.ts';
import { DEFAULTS, type Settings } from './settings.ts';
import { threads } from './threads.ts';
import { usage } from './usage.ts';

/** The whole service on one port: the API, the sockets and the client's files. */
export async function start(changes: Partial<Settings> = {}) {
  const settings = { ...DEFAULTS, ...changes };
  const db = openDb(settings.data);
  const server = createServer();
  const workers = threads(settings.threads);
  const sockets = realtime(server, db, settings, workers);
  const endpoints = {
    ...accounts,
    ...points,
    ...usage,
    ...presence(),
    ...ranking,
    ...daily,
    ...records(judge(workers)),
  };
  const ask = api(db, settings, endpoints, sockets.tellBalance);
  const serve = files(settings.files);

  server.on('request', (req, res) => {
    const address = `http://localhost${req.url}`;
    if (!URL.canParse(address)) return res.writeHead(400).end();
    const url = new URL(address);
    return /^\/(api|rt)(\/|$)/.test(url.pathname) ? ask(req, res, url) : serve(req, res, url);
  });
  server.listen(settings.port);
  await once(server, 'listening');

  return {
    port: (server.address() as AddressInfo).port,
    async stop(): Promise<void> {
      sockets.stop();
      server.close();
      server.closeAllConnections();
      await once(server, 'close');
      db.close();
    },
  };
}
