import { openEnvironment } from './environment.ts'
import type { PageFiles } from './pages/pageRoutes.ts'

/** Always the same: the desktop remembers a server by its exact address. */
const PORT = 4690

export async function startEnvironment(pages: PageFiles): Promise<void> {
  const [folder = '.cache/environment'] = process.argv.slice(2)
  const { origin } = await openEnvironment({ folder, pages, port: PORT })
  console.log(`A shared server for development: open ${origin}/ in a browser, or connect the app to it.`)
  console.log(`It keeps its work in ${folder}.`)
}
