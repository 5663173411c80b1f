import { resolve } from 'node:path'

import react from '@vitejs/plugin-react'
import axe from 'axe-core'
import { chromium } from 'playwright-core'
import { build } from 'vite'

import { findChromium } from './chromium.js'
import { serve } from './serve.js'

const FOLDER = 'build/gallery'
const PICTURES = `${FOLDER}/pictures`
const PAGES_AT_ONCE = 4

/**
 * `npm run gallery -- Buttons` draws only the samples whose name holds one of the words given; a folder among them is
 * that of another gallery, as in `npm run gallery -- src/renderer/diagram/gallery`.
 */
const words = process.argv.slice(2)
const gallery = words.find((word) => word.includes('/')) ?? 'src/renderer/kit/gallery'
const wanted = words.filter((word) => word !== gallery)

await build({
  configFile: false,
  logLevel: 'warn',
  root: gallery,
  base: './',
  cacheDir: resolve('.cache/gallery'),
  plugins: [react()],
  build: {
    outDir: resolve(FOLDER),
    emptyOutDir: true,
    assetsInlineLimit: 0,
    chunkSizeWarningLimit: 5000,
  },
})

const site = await serve(FOLDER)
const browser = await chromium.launch({
  executablePath: findChromium(),
  args: ['--disable-dev-shm-usage'],
  chromiumSandbox: process.getuid?.() !== 0,
})
const complaints = []
try {
  const views = (await sampleNames()).flatMap((sample) =>
    ['light', 'dark'].flatMap((look) => ['100', '150', '200'].map((size) => ({ sample, look, size }))),
  )
  await Promise.all(
    Array.from({ length: PAGES_AT_ONCE }, async () => {
      const page = await browser.newPage({ viewport: { width: 1100, height: 700 }, reducedMotion: 'reduce' })
      page.on('pageerror', (error) => complaints.push(`${page.url()}: ${error.message}`))
      for (let view = views.shift(); view; view = views.shift()) await photograph(page, view)
    }),
  )
} finally {
  await browser.close()
  site.close()
}
for (const complaint of complaints) console.error(complaint)
console.log(`Pictures are in ${PICTURES}; complaints: ${complaints.length}.`)
process.exitCode = complaints.length > 0 ? 1 : 0

async function sampleNames() {
  const page = await browser.newPage()
  await page.goto(site.origin)
  const links = page.locator('a[href^="?sample="]:not([href*="look="])')
  await links.first().waitFor()
  const names = await links.allTextContents()
  await page.close()
  return names.filter((name) => wanted.length === 0 || wanted.some((word) => name.includes(word)))
}

async function photograph(page, { sample, look, size }) {
  const name = `${sample}-${look}-${size}`
  await page.goto(`${site.origin}/?${new URLSearchParams({ sample, look, size })}`)
  await page.evaluate(() => document.fonts.ready)
  await page.screenshot({ path: `${PICTURES}/${name}.png`, fullPage: true })

  await page.evaluate(axe.source)
  // A sample is part of a page, so what a whole page owes is not asked of it.
  const { violations } = await page.evaluate(() =>
    globalThis.axe.run(document, {
      rules: { region: { enabled: false }, 'page-has-heading-one': { enabled: false } },
    }),
  )
  for (const { id, help, nodes } of violations) {
    complaints.push(...nodes.map((node) => `${name}: ${id}, ${help}: ${node.html.slice(0, 200)}`))
  }
}
