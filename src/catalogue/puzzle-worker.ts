// The worker that makes logic puzzles off the page's thread.

import { serveAsWorker } from '../engine/worker-client.ts';
import { make } from './tables/puzzles.ts';

serveAsWorker(make);
