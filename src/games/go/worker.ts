import { serveAsWorker } from '../../engine/worker-client.ts';
import { answer } from './ai.ts';

serveAsWorker(answer);
