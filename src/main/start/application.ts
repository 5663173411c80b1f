import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

/** Tells the operating system which windows belong together. */
export const APP_ID = 'org.brackwyn.architecture'
export const APP_NAME = 'Brackwyn Redidizev'

export interface Application {
  readonly version: string
  /** A run from the source tree: it keeps its data apart and offers developers' tools. */
  readonly development: boolean
  readonly scripts: string
  readonly pages: string
  readonly drawingEditor: string
}

/** What lies around the folder of the host's own script. */
export function applicationAt(scripts: string): Application {
  const root = join(scripts, '..')
  const { version } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8')) as { version: string }
  const development = existsSync(join(root, 'src'))
  return {
    version,
    development,
    scripts,
    pages: join(scripts, 'renderer'),
    drawingEditor: join(root, 'build', 'drawio'),
  }
}
