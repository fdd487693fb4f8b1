/*
 * Runs `hexAi` in a worker, away from the page's thread.
 */
import { serveAsWorker } from '../../engine/worker-client.ts';
import { aiJob } from '../../kits/turn/ai-worker.ts';
import { hexAi } from './ai.ts';

serveAsWorker(aiJob(hexAi));
