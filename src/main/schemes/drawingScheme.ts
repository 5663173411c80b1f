import { existsSync } from 'node:fs'
import { basename, join } from 'node:path'

import type { Log } from '../log/hostLog.ts'
import { DRAWING_POLICY } from './contentPolicy.ts'
import type { ServedFolder } from './servedFile.ts'

/** Stands in the editor's configuration where it must name its own origin. */
const DRAWING_ORIGIN_TOKEN = '__DRAWING_ORIGIN__'

/** The draw.io editor's files, on an origin of their own: neither it nor the page has the other's rights. */
export function drawingFiles(folder: string, origin: string, log: Log): ServedFolder {
  if (!existsSync(join(folder, 'index.html')))
    log('main', `the drawing editor's files are not at ${folder}: "npm run build" fetches them`)
  return {
    folder,
    types: TYPES,
    policy: () => DRAWING_POLICY,
    written: (file, bytes) =>
      basename(file) === 'PreConfig.js'
        ? new TextDecoder().decode(bytes).replaceAll(DRAWING_ORIGIN_TOKEN, origin)
        : bytes,
  }
}

const TYPES: ServedFolder['types'] = {
  '.css': 'text/css',
  '.gif': 'image/gif',
  '.html': 'text/html',
  '.ico': 'image/x-icon',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.mjs': 'text/javascript',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain',
}
