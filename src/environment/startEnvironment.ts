import { openEnvironment } from './environment.ts'

/** Always the same: the desktop remembers a server by its exact address. */
const PORT = 4690

const [folder = '.cache/environment'] = process.argv.slice(2)
const { origin } = await openEnvironment({ folder, port: PORT })
console.log(`A hosted server for development: ${origin}\nIt keeps its work in ${folder}.`)
