/*
 * Drives windows of a real headless engine from both sides: through the host's `AppWindow` and
 * through the page that the engine shows. The tests share one engine, and those that need a
 * shorter patience for hanging pages start their own. Events are not replayed, so a listener has
 * to be in place before the act that causes its event. Much of what a window is told to do takes
 * effect later, which is why results are awaited through events or polled with `vi.waitFor`.
 */
import { once } from 'node:events'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { setTimeout as pause } from 'node:timers/promises'

import { afterAll, beforeAll, describe, expect, onTestFinished, test, vi } from 'vitest'

import { type HeadlessRuntime, openHeadless } from '#test/drivers/headless.ts'

import { findChromium } from '../../tools/chromium.js'
import type { AppWindow, WindowEvents } from './runtime.ts'
import type { DesktopWindow } from './window.ts'

let app: HeadlessRuntime
beforeAll(async () => {
  app = await openHeadless({ program: findChromium() })
  // Keeps the engine from ending after each test.
  await app.open('')
})
afterAll(() => app.close())

/**
 * Settles with the arguments of the first such event, as an array; later ones change nothing. It
 * has to be called before the act that causes the event, or the promise may wait forever.
 */
function told<E extends keyof WindowEvents>(window: AppWindow, event: E): Promise<WindowEvents[E]> {
  return new Promise((settle) => window.on(event, (...all) => settle(all)))
}

/**
 * A page that cancels `beforeunload` asks not to be left, which the host hears as 'objection'.
 */
const GUARDED = '<script>addEventListener("beforeunload", (event) => event.preventDefault())</script>'

describe('closing', () => {
  test('a person who closes the window asks the host, which may hold it', async () => {
    const { window, page } = await app.open('')
    let holds = true
    const asked = vi.fn<() => void>()
    window.on('close', (close) => {
      asked()
      if (holds) close.hold()
    })
    const closed = told(window, 'closed')
    // With `runBeforeUnload` the page is asked as it is when a person closes the window, and the
    // call does not wait for it to go. That is why the outcome is awaited through events.
    await page.close({ runBeforeUnload: true })
    await vi.waitFor(() => expect(asked).toHaveBeenCalledTimes(1))
    // Only a page that is still there can answer this, so it shows that the hold was kept.
    expect(await page.evaluate(() => document.title)).toContain('/page')

    holds = false
    await page.close({ runBeforeUnload: true })
    await closed
    expect(app.runtime.windows).not.toContain(window)
  })

  test('a page that objects keeps its window, until the host overrides it', async () => {
    const { window, page } = await app.open(GUARDED)
    let overrides = false
    const objected = vi.fn<() => void>()
    window.on('objection', (objection) => {
      objected()
      if (overrides) objection.override()
    })
    window.close()
    await vi.waitFor(() => expect(objected).toHaveBeenCalledTimes(1))
    expect(await page.evaluate(() => document.title)).toContain('/page')

    // Once kept, the window is guarded as before.
    const gone = [told(window, 'close'), told(window, 'closed')]
    // Overriding the page's objection does not pass over the host: 'close' is still told before
    // the window goes, and both promises have to settle.
    overrides = true
    await page.close({ runBeforeUnload: true })
    await Promise.all(gone)
  })

  test('a destroyed window asks nobody', async () => {
    const { window } = await app.open(GUARDED)
    const asked = vi.fn<() => void>()
    window.on('close', asked)
    window.on('objection', asked)
    const closed = told(window, 'closed')
    // The engine is slow to close one whose page has only just come.
    await window.load(window.address)
    // `destroy` goes straight to closing the target and leaves out the steps that emit 'close' and
    // 'objection'. It repeats the order every second until the window is gone, so an order that
    // the engine drops does no harm.
    window.destroy()
    await closed
    expect(asked).not.toHaveBeenCalled()
  })

  test('a page that loads itself again is not closed', async () => {
    const { window, page } = await app.open('')
    const asked = vi.fn<() => void>()
    window.on('close', asked)
    for (const leave of ['location.reload()', 'location.href = "?again"']) {
      const begun = [told(window, 'page'), page.waitForEvent('load')]
      // The timer lets `evaluate` return before the page is replaced; otherwise the call could
      // fail with the page it runs in.
      await page.evaluate(`void setTimeout(() => ${leave})`)
      await Promise.all(begun)
    }
    expect(asked).not.toHaveBeenCalled()
    expect(window.address).toMatch(/again$/)
    window.destroy()
  })

  test('a server that does not answer keeps its window, which shows it once it does', async () => {
    const server = createServer((_, response) => response.end()).listen(0, '127.0.0.1')
    await once(server, 'listening')
    const { port } = server.address() as AddressInfo
    // The server listened only to be given a free port. Closed again, it leaves an address that
    // refuses connections and that the test can bring back to life later.
    await new Promise((over) => server.close(over))
    const { window } = await app.open('', { mayNavigate: () => true })
    await expect(window.load(`http://127.0.0.1:${port}/`)).rejects.toThrow('REFUSED')
    // No second `load` follows: once the port answers, the engine tries the address again by
    // itself, and the window has to tell of that page like any other.
    const begun = told(window, 'page')
    server.listen(port, '127.0.0.1')
    onTestFinished(() => void server.close())
    expect(await begun).toEqual([`http://127.0.0.1:${port}/`])
    window.destroy()
  })

  test('a page that loads itself again still has room for the menu', async () => {
    // The paragraph is as high as the inset at the top, so its height on the page reads back the
    // room that the window has reserved for the menu.
    const { window, page } = await app.open('<p style="height: env(safe-area-inset-top)"></p>')
    const room = () => page.evaluate('document.querySelector("p").offsetHeight')
    const before = await room()
    expect(before).toBeGreaterThan(0)
    const begun = page.waitForEvent('load')
    await page.evaluate('void setTimeout(() => location.reload())')
    await begun
    // The window sets the inset anew when it hears of the navigation, which may take effect after
    // the page's load event.
    await vi.waitFor(async () => expect(await room()).toBe(before))
    window.destroy()
  })
})

describe('the bridge', () => {
  test('requests, notices and messages carry plain data and bytes both ways', async () => {
    // Answers with the arguments twice over, so that what comes back is nested one level deeper
    // than what was sent.
    app.runtime.handle('twice', (_, ...args) => [args, args])
    app.runtime.handle('fails', () => {
      throw new Error('shell.pathRefused')
    })
    const noticed = vi.fn<(...args: unknown[]) => void>()
    app.runtime.handle('noticed', (from, ...args) => noticed(from, ...args))
    const { window, page } = await app.open('')

    const answers = await page.evaluate(async () => {
      const { desktop } = globalThis as unknown as { desktop: import('./messages.ts').Link }
      const heard: unknown[] = []
      const remove = desktop.subscribe('news', (...news) => {
        heard.push(news)
        // Unsubscribes from within the listener, so the second 'news' sent below must not reach it
        // and `noticed` is called just once.
        remove()
        desktop.notice('noticed', heard)
      })
      // Takes the first of the two copies. The values cover text beyond ASCII, an undefined
      // between other arguments, and the lowest and highest byte.
      const [[text, nothing, { bytes }]] = (await desktop.request('twice', 'ü', undefined, {
        bytes: new Uint8Array([0, 255]),
      })) as [[string, undefined, { bytes: Uint8Array }]]
      // What the handler throws arrives as a rejection whose message is unchanged, so the page can
      // go by it.
      const failure = await desktop.request('fails').catch((error: Error) => error.message)
      return [text, nothing, bytes instanceof Uint8Array && [...bytes], failure]
    })
    expect(answers).toEqual(['ü', undefined, [0, 255], 'shell.pathRefused'])

    window.send('news', 1, null)
    window.send('news', 2)
    await vi.waitFor(() => expect(noticed).toHaveBeenCalledExactlyOnceWith(window, [[1, null]]))
    window.destroy()
  })

  test('no frame and no window without a bridge gets it', async () => {
    // The outer page frames /inner from its own host, and each of the two reports its origin and
    // the type of `desktop` to the top page. Two equal reports are therefore expected, one for
    // each depth.
    app.runtime.serve('drawing', ({ url }) => {
      const inner = url.endsWith('/inner') ? '' : '<iframe src="/inner"></iframe>'
      const script = '<script>top.postMessage([origin, typeof desktop], "*")</script>'
      return new Response(`<!doctype html>${inner}${script}`, { headers: { 'content-type': 'text/html' } })
    })
    const { window, page } = await app.open(
      '<script>heard = []; addEventListener("message", ({ data }) => heard.push(data))</script>' +
        '<iframe src="http://drawing.localhost/"></iframe>',
    )
    const nothing = ['http://drawing.localhost', 'undefined']
    await vi.waitFor(async () => expect(await page.evaluate('heard')).toEqual([nothing, nothing]))
    window.destroy()
  })
})

test('a socket that fails does not tell its secret address in the console', async () => {
  const refused = 'http://127.0.0.1:9'
  // With this origin on offer, the page's socket to it is led over an address that contains the
  // window's token. The connection fails, and the engine names that address in the console.
  app.runtime.offerHeaders({ origin: refused, headers: {} })
  const { window, page } = await app.open('')
  const lines: string[] = []
  window.on('console', ({ text }) => lines.push(text))
  await page.evaluate(`void new WebSocket('${refused.replace('http', 'ws')}/a')`)
  await vi.waitFor(() => expect(lines.join()).toContain('WebSocket'))
  expect(lines.join()).not.toContain((window as DesktopWindow).token)
  // The sign that replaces the token has to be there; its mere absence could also mean that the
  // line never held it.
  expect(lines.join()).toContain('…')
  // Takes the offer back, since the runtime is shared with the tests that follow.
  app.runtime.offerHeaders()
  window.destroy()
})

describe('leaving the application', () => {
  test.each([
    ['window.open("https://example.org/a")', 'https://example.org/a'],
    ['location.href = "https://example.org/b"', 'https://example.org/b'],
    ['location.href = "http://drawing.localhost/"', 'drawing://local/'],
  ])('%s is told and not done', async (script, address) => {
    const { window, page } = await app.open('')
    const opened = told(window, 'open')
    const before = page.url()
    await page.evaluate(`void setTimeout(() => ${script})`)
    expect(await opened).toEqual([address])
    expect(page.url()).toBe(before)
    window.destroy()
  })

  test('a pressed link is told, not opened, and a frame opens nothing by itself', async () => {
    const link = '<a href="https://example.org/frame" target="_blank">Source</a>'
    app.runtime.serve(
      'drawing',
      () => new Response(`<!doctype html>${link}`, { headers: { 'content-type': 'text/html' } }),
    )
    const { window, page } = await app.open(
      '<a href="https://example.org/" target="_blank">Site</a> <a href="mailto:a@example.org">Mail</a>' +
        '<iframe src="http://drawing.localhost/"></iframe>',
    )
    const heard: string[] = []
    window.on('open', (address) => heard.push(address))
    await page.getByText('Site').click()
    await page.getByText('Mail').click()
    // The first frame is the page itself, so the second is the embedded one.
    const frame = page.frames()[1]!
    // Neither call comes from a person's input, so the engine blocks both and the host hears
    // nothing. The address ending in /frame is expected once, from the real click on the next
    // line.
    await frame.evaluate('void open("https://example.org/unasked"); document.querySelector("a").click()')
    await frame.getByText('Source').click()
    const told = ['https://example.org/', 'mailto:a@example.org', 'https://example.org/frame']
    await vi.waitFor(() => expect(heard).toEqual(told))
    window.destroy()
  })
})

describe('the window', () => {
  test('is not taken for closing when it is to reload while it does', async () => {
    const { window } = await app.open('')
    const asked = vi.fn<() => void>()
    window.on('close', asked)
    // The second has to come shortly before the first is over.
    for (let early = 0; early < 20; early += 1) {
      await pause(100)
      const began = performance.now()
      // The engine refuses while the page before is still arriving.
      await window.reload().catch(() => {})
      // The length of one reload sets the time for the next pair. If it took 35 ms, the second
      // call comes after 35 ms in the first round, after 34 in the next, and after 16 in the last.
      const took = performance.now() - began
      await pause(100)
      // Either call may be refused by the engine or join the reload under way. Only the absence of
      // 'close' matters, so their results are ignored.
      await Promise.allSettled([window.reload(), pause(took - early).then(() => window.reload())])
    }
    // Once it can be loaded again, all that the pages before had to say has come.
    await vi.waitFor(() => window.reload())
    expect(asked).not.toHaveBeenCalled()
    window.destroy()
  })

  test('has no page before its first one to go back to', async () => {
    const { window, page } = await app.open('')
    const session = await page.context().newCDPSession(page)
    await vi.waitFor(async () => {
      // The window starts on an empty page, which the engine forgets only after the next one has
      // taken over. The window keeps asking until then, so the single entry may take a few tries
      // to appear.
      const { entries } = await session.send('Page.getNavigationHistory')
      expect(entries.map(({ url }) => url)).toEqual([page.url()])
    })
    window.destroy()
  })

  test('knows the place within its page, also of one without a bridge', async () => {
    // Opened without a bridge, so no first word from the page announces it. 'page' then comes from
    // the navigation itself, where the engine reports the fragment apart from the address and the
    // window joins the two.
    const window = await app.runtime.open({ width: 600, height: 400, ground: '#ffffff' })
    const begun = told(window, 'page')
    await window.load('app://local/long#second-part')
    expect(await begun).toEqual(['app://local/long#second-part'])
    window.destroy()
  })

  test('goes to full screen and back, and zooms', async () => {
    const { window, page } = await app.open('')
    const changes: boolean[] = []
    window.on('fullScreen', (on) => changes.push(on))
    window.setFullScreen(true)
    // `setFullScreen` only sends an order. `isFullScreen` changes when the page reports the new
    // state, just before the event is told, so it is read after that.
    await vi.waitFor(() => expect(changes).toEqual([true]))
    expect(window.isFullScreen()).toBe(true)
    window.setFullScreen(false)
    await vi.waitFor(() => expect(changes).toEqual([true, false]))
    const before = await page.evaluate(() => devicePixelRatio)
    window.zoom('in')
    await vi.waitFor(async () => expect(await page.evaluate(() => devicePixelRatio)).toBeGreaterThan(before))
    // Goes back to the engine's standard size, which also keeps the zoom from lasting into later
    // tests.
    window.zoom('home')
    await vi.waitFor(async () => expect(await page.evaluate(() => devicePixelRatio)).toBe(before))
    window.destroy()
  })

  test('fills a screen that it would reach out of', async () => {
    // The width fits, and 1190 alone would fit a height of 1200. With the 40 allowed for a title
    // bar it needs 1230, so the window is maximized instead.
    const { window, page } = await app.open('', { width: 1440, height: 1190 })
    const session = await page.context().newCDPSession(page)
    await vi.waitFor(async () => {
      const { bounds } = await session.send('Browser.getWindowForTarget')
      expect(bounds).toMatchObject({ width: 1920, height: 1200 })
    })
    window.destroy()
  })

  test('goes back to its smallest size when it is made smaller', async () => {
    const { window, page } = await app.open('', { minWidth: 600, minHeight: 500 })
    const session = await page.context().newCDPSession(page)
    const { windowId } = await session.send('Browser.getWindowForTarget')
    // Only the width is below its minimum: 520 is raised to 600, while 800 is above 500 and stays.
    // The correction comes 200 ms after the last report of a new size.
    await session.send('Browser.setWindowBounds', { windowId, bounds: { width: 520, height: 800 } })
    await vi.waitFor(async () => {
      const { bounds } = await session.send('Browser.getWindowBounds', { windowId })
      expect(bounds).toMatchObject({ width: 600, height: 800 })
    })
    window.destroy()
  })

  test('prints its page on the paper that the page names', async () => {
    const { window } = await app.open('<style>@page { size: 300mm 200mm }</style>Text')
    // Latin-1 turns every byte into one character, so a pattern can search the binary file.
    const pdf = Buffer.from(await window.printToPdf()).toString('latin1')
    expect(pdf).toMatch(/^%PDF/)
    // In points of 1/72 inch, 300 mm are 300 / 25.4 * 72 = 850.4 and 200 mm are 566.9, rounded up
    // to 567.
    expect(pdf).toMatch(/MediaBox ?\[0 0 850(\.\d+)? 567/)
    window.destroy()
  })

  test('shows a box after its page has crashed, and loads it again', async () => {
    const { window, page } = await app.open('')
    const crashed = told(window, 'crashed')
    const session = await page.context().newCDPSession(page)
    // Not awaited, since the process that would answer is the one that dies; the error that may
    // follow is swallowed.
    session.send('Page.crash').catch(() => {})
    await crashed
    const closing = new AbortController()
    // A crashed page can draw nothing, so `message` first puts an empty page in its place.
    // Aborting the signal settles the box with 1, the index of 'Close'.
    const answer = window.message(
      { type: 'error', message: 'Gone', buttons: ['Reload', 'Close'] },
      closing.signal,
    )
    closing.abort()
    expect(await answer).toBe(1)
    const again = told(window, 'page')
    // The empty page has not replaced the window's address, so the reload navigates to the page
    // that crashed and does not load the empty one again.
    await window.reload()
    expect(await again).toEqual([window.address])
    window.destroy()
  })

  test('tells of a page that hangs, and speaks to it again once it answers', async () => {
    // An engine of its own, because patience is set for the whole runtime and the other tests
    // should not run with so little.
    const hasty = await openHeadless({ program: findChromium(), patience: 1500 })
    const { window, page, hangs } = await hasty.open('')
    // The page waits for an answer, and does nothing else, until it was told of.
    const silent = createServer().listen(0, '127.0.0.1')
    onTestFinished(() => void silent.close())
    await once(silent, 'listening')
    // The server has no handler, so a request stays open until the test ends the response it
    // receives here.
    const requested = once(silent, 'request') as Promise<[IncomingMessage, ServerResponse]>
    await page.evaluate(
      (port) => {
        // The `false` below makes the request synchronous, which blocks the page's thread until
        // the server answers. The timer lets `evaluate` return before that.
        const request = new XMLHttpRequest()
        request.open('GET', `http://127.0.0.1:${port}`, false)
        setTimeout(() => request.send())
      },
      (silent.address() as AddressInfo).port,
    )
    const [, answer] = await requested
    await vi.waitFor(() => expect(hangs()).toBe(true))
    answer.end()
    await vi.waitFor(() => expect(hangs()).toBe(false))
    // Asking again after the hang shows that the window hears its page once more, not merely that
    // it was told of an answer.
    const asked = told(window, 'close')
    const closed = told(window, 'closed')
    await page.close({ runBeforeUnload: true })
    expect(await asked).toHaveLength(1)
    await closed
    await hasty.close()
  })

  test('is closed by the host also while its page hangs and it is held', async () => {
    const hasty = await openHeadless({ program: findChromium(), patience: 1000 })
    const { window, page, hangs } = await hasty.open('')
    window.on('unresponsive', (hang) => hang.hold())
    const closed = told(window, 'closed')
    await page.evaluate(
      () =>
        void setTimeout(() => {
          for (;;);
        }),
    )
    await vi.waitFor(() => expect(hangs()).toBe(true))
    // The loop never ends, so the page cannot take part in closing. `destroy` marks the window as
    // ending, which also keeps it from telling 'responsive' on its way out.
    window.destroy()
    await closed
    await hasty.close()
  })

  test('speaks to its page again when that was ended while it hung', async () => {
    const hasty = await openHeadless({ program: findChromium(), patience: 1500 })
    const greeted = vi.fn<() => void>()
    hasty.runtime.handle('greet', greeted)
    const { window, page, hangs } = await hasty.open('<script>desktop.notice("greet")</script>')
    // The open box matters: when the window comes back to a page that has crashed, it loads an
    // empty one in its place only if a box is waiting to be shown.
    window.on('crashed', () => void window.message({ type: 'error', message: 'Gone', buttons: ['Reload'] }))
    // A session with the browser and not with the page, whose process is stuck in the loop and
    // could not answer.
    const engine = await page.context().browser()!.newBrowserCDPSession()
    await page.evaluate(
      () =>
        void setTimeout(() => {
          for (;;);
        }),
    )
    await vi.waitFor(() => expect(hangs()).toBe(true))
    const { processInfo } = await engine.send('SystemInfo.getProcessInfo')
    // Ends every page process of this engine, which is one more reason for it not to be the shared
    // one.
    for (const { type, id } of processInfo) if (type === 'renderer') process.kill(id, 'SIGKILL')
    await vi.waitFor(() => expect(hangs()).toBe(false))
    // Forgets the greeting of the first load, so that only one sent after the reload counts. It
    // can arrive only if the new page has its bridge to the host again.
    greeted.mockClear()
    await window.reload()
    await vi.waitFor(() => expect(greeted).toHaveBeenCalled())
    await hasty.close()
  })
})
