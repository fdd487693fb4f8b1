import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { accounts } from './account/accounts.ts';
import { openDb } from './base/db.ts';
import { DEFAULTS, type Settings } from './base/settings.ts';
import { api } from './http/api.ts';
import { files } from './http/files.ts';
import { threadPool } from './jobs/threads.ts';
import { daily } from './ranking/daily.ts';
import { proofCheck } from './ranking/proofs.ts';
import { ranking } from './ranking/ranking.ts';
import { records } from './ranking/records.ts';
import { socketServer } from './rt/socket.ts';
import { presence } from './social/presence.ts';
import { points } from './wallet/points.ts';
import { usage } from './wallet/usage.ts';

/** The whole service on one port: the API, the sockets and the client's files. */
export async function start(changes: Partial<Settings> = {}) {
  const settings = { ...DEFAULTS, ...changes };
  const db = openDb(settings.data);
  const server = createServer();
  const workers = threadPool(settings.threads);
  const sockets = socketServer(server, db, settings, workers);
  const endpoints = {
    ...accounts,
    ...points,
    ...usage,
    ...presence(),
    ...ranking,
    ...daily,
    ...records(proofCheck(workers)),
  };
  const serveApi = api(db, settings, endpoints, sockets.sendBalance);
  const serveFile = files(settings.files);

  server.on('request', (req, res) => {
    const address = `http://localhost${req.url}`;
    if (!URL.canParse(address)) return res.writeHead(400).end();
    const url = new URL(address);
    return /^\/(api|rt)(\/|$)/.test(url.pathname) ? serveApi(req, res, url) : serveFile(req, res, url);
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
