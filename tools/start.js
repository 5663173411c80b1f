import { join } from 'node:path'

import { freshBuild } from './freshBuild.js'
import { serve } from './serve.js'

/** Always the same: a browser keeps a person's work by the exact address. */
const PORT = 4680

const root = join(import.meta.dirname, '..')
// Files on the command line are named from where the person is, which npm leaves.
const folder = process.env.INIT_CWD ?? process.cwd()

await import('./setup.js')
freshBuild()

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

function hasDisplay() {
  if (process.platform !== 'linux') return true
  return Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY)
}
