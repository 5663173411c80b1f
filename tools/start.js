import './nodeVersion.js'
import { readFile } from 'node:fs/promises'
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
  // As a plain text here, it would have the type check read the whole bundle.
  await import(new URL('../dist/main.mjs', import.meta.url).href)
} else {
  const address = `http://127.0.0.1:${PORT}/`
  try {
    await serve(join(root, 'dist/renderer'), PORT)
    console.log(`There is no display here for a window. Open the app in a browser instead: ${address}`)
  } catch (error) {
    if (await isServedAt(address)) {
      console.log(`The app is running already. Open it in a browser: ${address}`)
    } else {
      console.error(`The pages cannot be served at port ${PORT}: ${error.message}`)
      process.exitCode = 1
    }
  }
}

/** Whether a copy that was started earlier answers there, and not another program. */
async function isServedAt(address) {
  const [served, built] = await Promise.all([
    fetch(address).then(
      (answer) => answer.text(),
      () => '',
    ),
    readFile(join(root, 'dist/renderer/index.html'), 'utf8'),
  ])
  const titleOf = (page) => /<title>(.+)<\/title>/.exec(page)?.[1]
  return titleOf(served) === titleOf(built)
}

function hasDisplay() {
  if (process.platform !== 'linux') return true
  return Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY)
}
