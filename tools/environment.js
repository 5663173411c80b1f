import { builtinModules } from 'node:module'
import { join } from 'node:path'

import { rolldown } from 'rolldown'

import { freshBuild } from './freshBuild.js'
import { pageFile } from './serve.js'

freshBuild()

// Node does not run TypeScript by itself; the bundle is for this one run and belongs to no release.
const file = join(import.meta.dirname, '../.cache/environment.mjs')
const bundle = await rolldown({
  input: join(import.meta.dirname, '../src/environment/startEnvironment.ts'),
  platform: 'node',
  external: [...builtinModules, /^node:/],
})
await bundle.write({ file, format: 'es', codeSplitting: false })
const { startEnvironment } = await import(file)
await startEnvironment((path) => pageFile(join(import.meta.dirname, '../dist/renderer'), path))
