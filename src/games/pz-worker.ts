/*
 * Hands the puzzle maker to the worker helper, which serves requests with it.
 */
import { serveAsWorker } from '../engine/worker-client.ts';
import { make } from './puzzle-makers.ts';

serveAsWorker(make);
