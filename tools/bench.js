import { readdirSync } from 'node:fs'
import { join } from 'node:path'

import { createServer } from 'vite'

// Measures stand beside what they measure, in files named "*.bench.ts" whose default export answers Measures.
const ROUNDS = 9
/** Quick work runs slowly until the engine has compiled it, as it soon has for whoever drags a card. */
const WARM_UP_MS = 1000
/** A figure that the work answers itself is the middle of many already. */
const ROUNDS_OF_FIGURES = 3
const root = join(import.meta.dirname, '..')
const words = process.argv.slice(2)

const files = ['src', 'test']
  .flatMap((folder) =>
    readdirSync(join(root, folder), { recursive: true }).map((each) => join(folder, String(each))),
  )
  .filter((file) => file.endsWith('.bench.ts') && words.every((word) => file.includes(word)))
  .toSorted()

const loader = await createServer({
  root,
  configFile: join(root, 'vite.config.ts'),
  cacheDir: '.cache/bench',
  logLevel: 'error',
  server: { middlewareMode: true, hmr: false, ws: false, watch: null },
  optimizeDeps: { noDiscovery: true },
  appType: 'custom',
})
console.log(`${'measure'.padEnd(64)} ${'ours'.padStart(10)} ${'plain'.padStart(10)} ${'ratio'.padStart(7)}`)
try {
  for (const file of files) {
    const { default: open } = await loader.ssrLoadModule(join(root, file))
    const { rows, close } = await open()
    for (const row of rows) console.log(lineOf(row, await measured(row)))
    await close?.()
  }
} finally {
  await loader.close()
}

/** The middle of several rounds, ours and the plain one by turns, after some that warm up both. */
async function measured({ ours, plain, unit }) {
  const begun = performance.now()
  do {
    await ours()
    await plain()
  } while (unit === undefined && performance.now() - begun < WARM_UP_MS)

  const times = { ours: [], plain: [] }
  for (let round = 0; round < (unit === undefined ? ROUNDS : ROUNDS_OF_FIGURES); round += 1) {
    for (const [name, work] of [
      ['ours', ours],
      ['plain', plain],
    ]) {
      const start = performance.now()
      const figure = await work()
      times[name].push(unit === undefined ? performance.now() - start : figure)
    }
  }
  const middle = (all) => all.toSorted((a, b) => a - b)[Math.floor(all.length / 2)]
  return { ours: middle(times.ours), plain: middle(times.plain) }
}

function lineOf({ what, most, unit = 'ms' }, { ours, plain }) {
  const ratio = ours / plain
  const past = most !== undefined && ratio > most ? `  more than ${most}` : ''
  const figure = (count) => `${count.toFixed(2)} ${unit}`.padStart(10)
  return `${what.padEnd(64)} ${figure(ours)} ${figure(plain)} ${ratio.toFixed(2).padStart(7)}${past}`
}
