import { spawnSync } from 'node:child_process'
import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'

import { makeSureOfRoom } from './makeSureOfRoom.js'

const root = join(import.meta.dirname, '..')

/** Builds the program, unless what lies there is younger than all that it is made from. */
export function freshBuild() {
  if (!isOutdated()) return
  makeSureOfRoom(200, 'Building')
  console.log('Building …')
  const { status } = spawnSync('npm', ['run', 'build', '--silent'], {
    cwd: root,
    stdio: ['ignore', 'ignore', 'inherit'],
  })
  if (status !== 0) process.exit(1)
}

function isOutdated() {
  const built = statSync(join(root, 'dist/main.mjs'), { throwIfNoEntry: false })?.mtimeMs ?? 0
  const made = ['package-lock.json', 'rolldown.config.js', 'vite.config.ts'].map((file) => join(root, file))
  // Folders are among the names, so that a file taken away counts too.
  const sources = readdirSync(join(root, 'src'), { recursive: true }).map((name) => join(root, 'src', name))
  return [...made, ...sources].some((path) => statSync(path).mtimeMs > built)
}
