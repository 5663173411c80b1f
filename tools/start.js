import { execFileSync } from 'node:child_process'
import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'

import { serve } from './serve.js'

/** Always the same: a browser keeps a person's work by the exact address. */
const PORT = 4680

const root = join(import.meta.dirname, '..')
// Files on the command line are named from where the person is, which npm leaves.
const folder = process.env.INIT_CWD ?? process.cwd()

await import('./setup.js')
if (isOutdated()) execFileSync('npm', ['run', 'build', '--silent'], { cwd: root, stdio: 'inherit' })

if (hasDisplay()) {
  process.chdir(folder)
  await import('../dist/main.mjs')
} else {
  const { origin } = await serve(join(root, 'dist/renderer'), PORT).catch((error) => {
    console.error(`The pages cannot be served at port ${PORT}: ${error.message}`)
    process.exit(1)
  })
  console.log(`There is no display here for a window. Open the app in a browser instead: ${origin}/`)
}

function isOutdated() {
  const built = statSync(join(root, 'dist/main.mjs'), { throwIfNoEntry: false })?.mtimeMs ?? 0
  const made = ['package-lock.json', 'rolldown.config.js', 'vite.config.ts'].map((file) => join(root, file))
  // Folders are among the names, so that a file taken away counts too.
  const sources = readdirSync(join(root, 'src'), { recursive: true }).map((name) => join(root, 'src', name))
  return [...made, ...sources].some((path) => statSync(path).mtimeMs > built)
}

function hasDisplay() {
  if (process.platform !== 'linux') return true
  return Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY)
}
