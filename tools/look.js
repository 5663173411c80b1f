import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { resolve } from 'node:path'
import { parseArgs } from 'node:util'

import { runnerImport } from 'vite'

import { freshBuild } from './freshBuild.js'

const USAGE = `npm run look -- ADDRESS [options]

Photographs a screen of the built app in both looks, into build/look.
ADDRESS is what stands behind "#" in the app's own address, as in /customers/-/register.

  --press NAME       presses the control or card of that name first; may be given again
  --work FILE        shows the scopes of a JSON file, { "path": { "name": …, "elements": [ … ] } }, and not the example
  --size 1440x900    the window
  --text 150         the text size in percent`

const FOLDER = 'build/look'
const PRESSED = [
  'button',
  'checkbox',
  'combobox',
  'link',
  'menuitem',
  'menuitemcheckbox',
  'menuitemradio',
].concat(['option', 'radio', 'switch', 'tab', 'treeitem'])
const PRESS_MS = 10_000
const STILL_MS = 200
const MOST_PICTURES = 50

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: {
    press: { type: 'string', multiple: true, default: [] },
    work: { type: 'string' },
    size: { type: 'string', default: '1440x900' },
    text: { type: 'string', default: '100' },
  },
})
const [address] = positionals
if (address === undefined) {
  console.log(USAGE)
  process.exit(1)
}

freshBuild()
const { openApp } = await driver('openApp')
const { laidScopes, layWork } = await driver('laidWork')

const app = await openApp()
const complaints = []
try {
  const page = await app.newPage('/icon.svg')
  const [width, height] = values.size.split('x').map(Number)
  await page.setViewportSize({ width, height })
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await layWork(page, laidScopes(await givenWork()), { textSize: Number(values.text) })
  const start = values.work === undefined ? '/?example=vennmark-water' : '/'
  await page.goto(new URL(`${start}#/${address.replace(/^#?\/?/, '')}`, page.url()).href)
  // The pictures also tell how far it came.
  await pressAll(page).catch((error) => complaints.push(error.message))

  await mkdir(FOLDER, { recursive: true })
  for (const look of ['light', 'dark']) {
    await page.emulateMedia({ colorScheme: look })
    const file = `${FOLDER}/${nameOf(look)}.png`
    await writeFile(file, await stillPicture(page))
    console.log(file)
  }
} finally {
  await app.close()
}
complaints.push(...app.complaints)
for (const complaint of complaints) console.error(complaint)
process.exitCode = complaints.length > 0 ? 1 : 0

/** The drivers of the tests are TypeScript, which Node does not read by itself. */
async function driver(name) {
  const { module } = await runnerImport(`./test/drivers/${name}.ts`, { configFile: false, logLevel: 'error' })
  return module
}

async function givenWork() {
  if (values.work === undefined) return {}
  // Named from where the person is, which npm leaves.
  return JSON.parse(await readFile(resolve(process.env.INIT_CWD ?? '.', values.work), 'utf8'))
}

async function pressAll(page) {
  for (const name of values.press) {
    const card = page.locator(`.react-flow__node[aria-label^=${JSON.stringify(`${name},`)}]`)
    const named = PRESSED.map((role) => page.getByRole(role, { name, exact: true }))
    const control = named.reduce((any, each) => any.or(each), card).first()
    await control.click({ timeout: PRESS_MS }).catch((cause) => {
      throw new Error(`Nothing that can be pressed is named “${name}”.`, { cause })
    })
  }
}

/** A screen loads, measures and routes in steps: it is there when nothing changes any more. */
async function stillPicture(page) {
  let last = await page.screenshot({ animations: 'disabled' })
  for (let taken = 1, same = 0; same < 3 && taken < MOST_PICTURES; taken += 1) {
    await page.waitForTimeout(STILL_MS)
    const next = await page.screenshot({ animations: 'disabled' })
    same = next.equals(last) ? same + 1 : 0
    last = next
  }
  return last
}

function nameOf(look) {
  const said = [address, ...values.press, look, values.text === '100' ? '' : values.text]
  return said
    .join(' ')
    .toLowerCase()
    .match(/[\p{L}\p{N}]+/gu)
    .join('-')
}
