import { start } from './start.ts';

const { PORT = 8799, DATA = 'data' } = process.env;
const { port } = await start({ port: Number(PORT), data: DATA });
// On localhost the page sets its offline worker up only when the address says "sw".
console.log(`모라솔 is ready to play: http://localhost:${port}/?sw`);
