import type { ServedFolder } from './servedFile.ts'

/** The application's own pages, whose policy is asked for anew with every answer. */
export function pageFiles(folder: string, policy: () => string): ServedFolder {
  return { folder, policy, types: TYPES }
}

const TYPES: ServedFolder['types'] = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.map': 'application/json',
  '.mjs': 'text/javascript',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.wasm': 'application/wasm',
  '.woff': 'font/woff',
  '.woff2': 'font/woff2',
}
