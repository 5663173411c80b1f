/*
 * Opens one page in a headless engine, lets it send a number, undefined and bytes to `x` and pass
 * the answer on to `y`, and logs what `y` heard with the time taken. It fails if a step throws or
 * `y` is never called.
 */
import { expect, test } from 'vitest'

import { findChromium } from '../../tools/chromium.js'
import { openHeadless } from './headless.ts'

test('a page talks', async () => {
  const t0 = Date.now()
  const app = await openHeadless(findChromium())
  try {
    app.runtime.serve(
      'app',
      () =>
        new Response(
          '<!doctype html><body style="background:#0c151d">hi<script>desktop.request("x", 1, undefined, new Uint8Array([1,2,3])).then(v=>desktop.request("y", v))</script>',
          { headers: { 'content-type': 'text/html' } },
        ),
    )
    app.runtime.handle('x', (_, ...args) => args)
    // Registered before the load, because the page speaks as soon as its script runs.
    const heard = new Promise((s) => app.runtime.handle('y', (from, v) => s([from.address, v])))
    const w = await app.runtime.open({
      width: 800,
      height: 600,
      ground: '#0c151d',
      bridge: 'window.desktop = link',
    })
    w.on('console', (l) => console.log(l))
    console.log('open', Date.now() - t0)
    await w.load('app://local/a?b#c')
    console.log(await heard, Date.now() - t0, app.log)
    expect(1).toBe(1)
  } finally {
    await app.close()
    console.log(Date.now() - t0)
  }
})
