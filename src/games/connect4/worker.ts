/*
 * Serves the job built from `connect4AiAs` inside a web worker.
 */
import { serveAsWorker } from '../../engine/worker-client.ts';
import { aiJob } from '../../kits/turn/ai-worker.ts';
import { connect4AiAs } from './ai.ts';

serveAsWorker(aiJob(connect4AiAs));
