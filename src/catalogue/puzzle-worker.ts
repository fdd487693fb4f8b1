import { serveAsWorker } from '../engine/worker-client.ts';
import { make } from './tables/puzzles.ts';

serveAsWorker(make);
