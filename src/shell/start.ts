import { host } from '../base/dom.ts';

host('app').hidden = false;
