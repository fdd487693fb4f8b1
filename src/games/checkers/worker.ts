/*
 * Answers checkers searches inside the worker that game.ts sets up.
 */
import { serveAsWorker } from '../../engine/worker-client.ts';
import { aiJob } from '../../kits/turn/ai-worker.ts';
import { checkersAiAs } from './ai.ts';

serveAsWorker(aiJob(checkersAiAs));
