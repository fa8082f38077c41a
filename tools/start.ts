// Client and demo server at one address. What is recorded stays in a file until that is deleted.
import { startErpServer } from '../erp-server/server.ts';
import { buildClient, clientFolder } from './client-build.ts';

if (!buildClient()) process.exit(1);

const port = Number(process.env['PORT'] || 4200);
const options = { client: clientFolder, data: '.data/erp.sqlite' };
const server = await startErpServer({ ...options, port }).catch((error: NodeJS.ErrnoException) => {
  if (error.code !== 'EADDRINUSE') throw error;
  return startErpServer(options);
});

console.log(`\n  ${server.url}\n\n  User ID: demo   Password: demo, then Enter   Company: 1000\n`);

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.once(signal, async () => {
    await server.close();
    process.exit();
  });
}
