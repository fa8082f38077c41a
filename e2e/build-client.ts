import { buildClient } from '../tools/client-build.ts';

/** Journeys show what the sources say now, however they are started. */
export default function buildFirst(): void {
  if (!buildClient()) throw new Error('The client could not be built.');
}
