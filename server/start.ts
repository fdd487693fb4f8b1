/*
 * Checks the settings, opens the port and then the database, and wires both to the API, the
 * sockets, the files and the two recurring jobs. Requests split by path: `/api` and `/rt` go to
 * the API handler, everything else to the files. The database handle is shared by all of these
 * parts, so `stop` ends them before it closes the database.
 */
import { once } from 'node:events';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { accounts } from './account/accounts.ts';
import { adHook, ads } from './ads/ads.ts';
import { lockData } from './base/data-lock.ts';
import { type Db, openDb } from './base/db.ts';
import { DEFAULTS, type Settings } from './base/settings.ts';
import { farm } from './garden/farm.ts';
import { gardenSave } from './garden/save.ts';
import { gardenShare } from './garden/share.ts';
import { api } from './http/api.ts';
import { files } from './http/files.ts';
import { threadPool } from './jobs/threads.ts';
import { daily } from './ranking/daily.ts';
import { payWeekly } from './ranking/payout.ts';
import { proofCheck } from './ranking/proofs.ts';
import { ranking } from './ranking/ranking.ts';
import { records } from './ranking/records.ts';
import { socketServer } from './rt/socket.ts';
import { presence } from './social/presence.ts';
import { referral } from './social/referral.ts';
import { sweepDaily } from './sweep.ts';
import { mailbox } from './wallet/mailbox.ts';
import { points } from './wallet/points.ts';
import { profile } from './wallet/profile.ts';
import { shop } from './wallet/shop.ts';
import { usage } from './wallet/usage.ts';

/** A start-up failure that the user can fix. Its message says how, so it needs no stack trace. */
export class StartError extends Error {}

/** Starts the whole service on one port: the API, the sockets and the client's files. */
export async function start(changes: Partial<Settings> = {}) {
  // A key that is present but undefined still replaces its default, so callers must leave unset
  // keys out.
  const settings = { ...DEFAULTS, ...changes };
  const { port, speed } = settings;
  if (!(Number.isInteger(port) && port >= 0 && port <= 65_535))
    throw new StartError('PORT must be a whole number up to 65535.');
  // NaN fails the first comparison, so text that is not a number is refused here too.
  if (!(speed > 0 && speed < Infinity)) throw new StartError('SPEED must be a number above 0.');
  // The port comes first: one that is taken is known at once, while the data may be waited for.
  const server = await listen(port);
  const db = openData(settings.data, server);
  const workers = threadPool(settings.threads);
  const sockets = socketServer(server, db, settings, workers);
  const endpoints = {
    ...accounts,
    ...points,
    ...usage,
    ...mailbox,
    ...profile,
    ...shop,
    ...gardenSave,
    ...gardenShare,
    ...farm,
    ...ads,
    ...adHook(settings.adHookKey),
    ...presence(),
    ...referral,
    ...ranking,
    ...daily,
    ...records(proofCheck(workers)),
  };
  const serveApi = api(db, settings, endpoints, sockets.syncAccount);
  const serveFile = files(settings.files);

  // Nothing is awaited between the open port and this line, so no request can arrive before it has
  // a handler. Keep the steps above synchronous.
  server.on('request', (req, res) => {
    const address = `http://localhost${req.url}`;
    // An exception thrown in this listener would be uncaught and end the process, so a malformed
    // address is answered here.
    if (!URL.canParse(address)) return res.writeHead(400).end();
    const url = new URL(address);
    // `/api` and `/api/me` match, but `/apix` is looked up as a file.
    return /^\/(api|rt)(\/|$)/.test(url.pathname) ? serveApi(req, res, url) : serveFile(req, res, url);
  });
  const stopSweeping = sweepDaily(db, settings.now);
  const stopPaying = payWeekly(db, settings);

  // With port 0 the system picks a free port, so the number is read back from the socket.
  return {
    port: (server.address() as AddressInfo).port,
    async stop(): Promise<void> {
      stopSweeping();
      stopPaying();
      sockets.stop();
      server.close();
      // Idle keep-alive connections would delay the `close` event. Upgraded sockets are not
      // covered by this call, which is why `sockets.stop()` comes earlier.
      server.closeAllConnections();
      await once(server, 'close');
      db.close();
    },
  };
}

async function listen(port: number): Promise<Server> {
  try {
    const server = createServer().listen(port);
    // `once` rejects if `error` is emitted first, which brings a failed `listen` into the catch
    // block.
    await once(server, 'listening');
    return server;
  } catch (cause) {
    const problem = (cause as NodeJS.ErrnoException).code === 'EADDRINUSE' ? 'is already in use' : 'cannot be opened';
    throw new StartError(`Port ${port} ${problem}: set PORT to another one.`, { cause });
  }
}

/** Opens the database, which no other server can use until it is closed. Closes `server` when that fails. */
function openData(folder: string, server: Server): Db {
  try {
    const unlock = lockData(folder);
    if (!unlock)
      throw new StartError(`Another server is using "${folder}": stop it first, or set DATA to another folder.`);
    const db = openDb(folder);
    return {
      ...db,
      // The lock is released last, so another server gets the folder only after this database is
      // closed.
      close() {
        db.close();
        unlock();
      },
    };
  } catch (cause) {
    // The port is already open at this point and would otherwise stay taken after the failed
    // start.
    server.close();
    // The message about another server already says what to do, so it is not wrapped as a write
    // error.
    if (cause instanceof StartError) throw cause;
    const reason = cause instanceof Error ? cause.message : cause;
    throw new StartError(`Cannot write the database in "${folder}" (${reason}): set DATA to a writable folder.`, {
      cause,
    });
  }
}
