import { join, resolve } from 'node:path'

import react from '@vitejs/plugin-react'
import type { Page } from 'playwright-core'
import { build } from 'vite'

import { serve } from '../../tools/serve.js'
import { launchBrowser } from './browser.ts'

export interface MeasuredPage {
  readonly page: Page
  close(): Promise<void>
}

/** Builds a page that stands in the tree only to be measured, and opens it in a real browser. */
export async function openMeasured(folder: string, args: readonly string[] = []): Promise<MeasuredPage> {
  // What loads the measures set this to development, and React would be measured with all its checks.
  process.env['NODE_ENV'] = 'production'
  const outDir = resolve('build/measured', folder.replaceAll('/', '-'))
  await build({
    configFile: false,
    logLevel: 'warn',
    root: join('src/renderer', folder, 'measured'),
    base: './',
    cacheDir: resolve('.cache/measured'),
    plugins: [react()],
    build: { outDir, emptyOutDir: true, chunkSizeWarningLimit: 5000 },
  })
  const site = await serve(outDir)
  const browser = await launchBrowser(args)
  const page = await browser.newPage({ viewport: { width: 1456, height: 819 } })
  await page.goto(site.origin)
  return {
    page,
    async close() {
      await browser.close()
      site.close()
    },
  }
}
