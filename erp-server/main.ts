/*
 * Starts the ERP server from command-line options and prints its address; port and delay arrive as
 * text and become numbers on the way.
 */
import { parseArgs } from 'node:util';
import { startErpServer } from './server.ts';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '4200' },
    host: { type: 'string' },
    client: { type: 'string', default: 'dist/client' },
    data: { type: 'string' },
    delay: { type: 'string', default: '0' },
  },
});

const server = await startErpServer({ ...values, port: Number(values.port), delay: Number(values.delay) });
console.log(`${server.url}  (demo / demo)`);
