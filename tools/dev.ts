// As `npm start`, but each edit of the client is on the screen within seconds.
import { spawn } from 'node:child_process';
import { startErpServer } from '../erp-server/server.ts';

const server = await startErpServer({ data: '.data/erp.sqlite' });
const port = process.env['PORT'] || '4200';
const client = spawn('ng', ['serve', '--port', port], { stdio: 'inherit', env: { ...process.env, ERP_SERVER: server.url } });
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, () => client.kill(signal));
client.on('close', async (code) => {
  await server.close();
  process.exit(code ?? 0);
});
