import { readFileSync } from 'node:fs'

// Imported before all else: what follows fails on an older Node without saying that it is too old.
const { engines } = JSON.parse(readFileSync(new URL('../package.json', import.meta.url), 'utf8'))
const needed = engines.node.replace('>=', '')
const [major, minor] = process.versions.node.split('.').map(Number)
const [neededMajor, neededMinor] = needed.split('.').map(Number)
if (major < neededMajor || (major === neededMajor && minor < neededMinor)) {
  console.error(`Node.js ${needed} or later is needed; this is ${process.versions.node}.`)
  process.exit(1)
}
