import react from '@vitejs/plugin-react'
import { chromium } from 'playwright-core'
import { build } from 'vite'

import type { Measure, Measures } from '../../../test/drivers/measure.ts'
import { findChromium } from '../../../tools/chromium.js'
import { serve } from '../../../tools/serve.js'

const FOLDER = 'build/measured'

/** Long lists and grids beside plain elements with the same text, on a built page in a real browser. */
export default async function measures(): Promise<Measures> {
  await build({
    configFile: false,
    logLevel: 'warn',
    root: 'src/renderer/kit/measured',
    base: './',
    cacheDir: '../../../../.cache/measured',
    plugins: [react()],
    build: { outDir: `../../../../${FOLDER}`, emptyOutDir: true, chunkSizeWarningLimit: 5000 },
  })
  const site = await serve(FOLDER)
  const executablePath = findChromium()
  const browser = await chromium.launch({
    ...(executablePath !== undefined && { executablePath }),
    args: ['--disable-dev-shm-usage'],
    chromiumSandbox: process.getuid?.() !== 0,
  })
  const page = await browser.newPage()
  await page.goto(site.origin)

  const beside = (what: string, work: 'mount' | 'filter', ours: string, plain: string): Measure => ({
    what,
    ours: () => page.evaluate(`works.${work}('${ours}')`),
    plain: () => page.evaluate(`works.${work}('${plain}')`),
    most: 1.5,
  })
  return {
    rows: [
      beside('mount a list of 2,000 rows', 'mount', 'list', 'plainList'),
      beside('filter a list of 2,000 rows, and show all again', 'filter', 'list', 'plainList'),
      beside('mount a matrix of 100 x 100 cells', 'mount', 'matrix', 'plainMatrix'),
      beside('filter a matrix of 100 x 100 cells, and show all again', 'filter', 'matrix', 'plainMatrix'),
    ],
    async close() {
      await browser.close()
      site.close()
    },
  }
}
