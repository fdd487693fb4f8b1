/*
 * Serves `gomokuAct` as a worker job, so moves are computed there.
 */
import { serveAsWorker } from '../../engine/worker-client.ts';
import { aiJob } from '../../kits/turn/ai-worker.ts';
import { gomokuAct } from './ai.ts';

serveAsWorker(aiJob(gomokuAct));
