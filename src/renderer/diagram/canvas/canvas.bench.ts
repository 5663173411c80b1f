import type { Page } from 'playwright-core'

import { laidScopes, layWork } from '#test/drivers/laidWork.ts'
import type { Measure, Measures } from '#test/drivers/measure.ts'
import { openMeasured } from '#test/drivers/measuredPage.ts'
import { openApp } from '#test/drivers/openApp.ts'
import { element, flow, landscape } from '#test/drivers/openBoard.ts'

import { boardCards } from './measured/boardCards.ts'

const SIZES = [100, 200, 500, 2000]
/** Frames come as soon as they are drawn, so that each lasts as long as the work in it. */
const UNBOUND = ['--disable-frame-rate-limit', '--disable-gpu-vsync']

type Act = 'drag' | 'key' | 'pan' | 'zoom'

export const board = (count: number) => {
  const { cards, lines } = boardCards(count)
  return {
    name: `Board of ${count}`,
    elements: cards.map(({ id }) => element(id, 'application')),
    relations: lines.map(({ id, sourceId, targetId }) => flow(id, sourceId, targetId)),
    diagrams: [landscape('main', { members: cards.map(({ id }) => ({ id })), geometry: { nodes: cards } })],
  }
}

/** What a person sees, and how much of each frame is work: a slower machine has less of it to spare. */
export default async function measures(): Promise<Measures> {
  const screen = await openBoards([])
  const unbound = await openBoards(UNBOUND)
  return {
    rows: [
      ...SIZES.flatMap((count) => [
        screen.beside('a frame while panning', 'pan', count, 1.2),
        screen.beside('a frame while zooming', 'zoom', count, 1.2),
        screen.beside('a frame while dragging a card', 'drag', count, 1.2),
        unbound.beside('the work in a frame while panning', 'pan', count, 2),
        unbound.beside('the work in a frame while zooming', 'zoom', count, 2),
        unbound.beside('the work in a frame while dragging', 'drag', count, 2),
      ]),
      screen.beside('from a key to the moved card', 'key', 500),
      unbound.beside('the work from a key to the moved card', 'key', 500),
    ],
    async close() {
      await screen.close()
      await unbound.close()
    },
  }
}

/** Boards of the app as it is built, beside the canvas kit alone with the same cards as plain boxes. */
async function openBoards(args: readonly string[]) {
  const app = await openApp(args)
  const kit = await openMeasured('diagram/canvas', args)
  const ours = await app.newPage('/icon.svg')
  await ours.setViewportSize(kit.page.viewportSize()!)
  await layWork(
    ours,
    laidScopes({
      '': { name: 'Acme' },
      ...Object.fromEntries(SIZES.map((count) => [`board-${count}`, board(count)])),
    }),
  )
  const { origin } = new URL(ours.url())
  const { origin: kitOrigin } = new URL(kit.page.url())
  /** The kit's boards are seen from where ours are. */
  const views = new Map<number, readonly number[]>()

  const open = async (page: Page, address: string) => {
    if (page.url() === address) return
    await page.goto('about:blank')
    await page.goto(address)
    await page.locator('.react-flow__node').first().waitFor()
    // The first drawing of lines goes on for a while.
    await page.waitForTimeout(3_000)
  }
  return {
    beside: (what: string, act: Act, count: number, most?: number): Measure => ({
      what: `${what}, ${count} cards`,
      unit: 'ms',
      ...(most !== undefined && { most }),
      async ours() {
        await open(ours, `${origin}/#/board-${count}/-/board/main`)
        if (!views.has(count)) views.set(count, await ours.evaluate(viewport))
        return steady(ours, act)
      },
      async plain() {
        await open(kit.page, `${kitOrigin}/#${[count, ...views.get(count)!].join(',')}`)
        return steady(kit.page, act)
      },
    }),
    async close() {
      await app.close()
      await kit.close()
    },
  }
}

/**
 * The other page has just had the processor, and the first steps after it take longer for that alone. Later ones do where
 * a frame waits until the browser has painted what came into sight, which is no work of the page.
 */
async function steady(page: Page, act: Act): Promise<number> {
  await page.evaluate(frameTime, act)
  const times: number[] = []
  for (let time = 0; time < 5; time += 1) times.push(await page.evaluate(frameTime, act))
  return times.toSorted((one, other) => one - other)[2]!
}

function viewport(): readonly number[] {
  const { e, f, a } = new DOMMatrix(
    getComputedStyle(document.querySelector('.react-flow__viewport')!).transform,
  )
  return [e, f, a]
}

/** Runs in the page: acts as a hand does, step by step, and answers how long a step takes to be drawn. */
export async function frameTime(act: Act): Promise<number> {
  const STEPS = 20
  const canvas = document.querySelector('.react-flow__pane')!
  const { left, top, width, height } = canvas.getBoundingClientRect()
  const middle = { clientX: left + width / 2, clientY: top + height / 2 }
  const near = (card: Element) => {
    const box = card.getBoundingClientRect()
    return Math.hypot(box.x - middle.clientX, box.y - middle.clientY)
  }
  const card = [...document.querySelectorAll('.react-flow__node')].toSorted(
    (one, other) => near(one) - near(other),
  )[0]!
  const box = card.getBoundingClientRect()
  const held = { clientX: box.x + box.width / 2, clientY: box.y + box.height / 2 }
  const mouse = (type: string, by: number, at: EventTarget = card) =>
    at.dispatchEvent(
      new MouseEvent(type, {
        bubbles: true,
        cancelable: true,
        view: window,
        buttons: 1,
        clientX: held.clientX + by,
        clientY: held.clientY + by,
      }),
    )
  const wheel = (more: WheelEventInit) =>
    canvas.dispatchEvent(new WheelEvent('wheel', { bubbles: true, cancelable: true, ...middle, ...more }))

  const task = () =>
    new Promise<void>((resolve) => {
      const { port1, port2 } = new MessageChannel()
      port1.onmessage = () => resolve()
      port2.postMessage(undefined)
    })
  const painted = async () => {
    // React draws in a task of its own, the browser after the next frame's callbacks.
    await task()
    await new Promise(requestAnimationFrame)
    await task()
  }
  const way = (step: number) => (step % 2 === 0 ? 1 : -1)
  const steps: Record<Act, (step: number) => void> = {
    pan: (step) => wheel({ deltaX: 40 * (step < STEPS / 2 ? 1 : -1) }),
    zoom: (step) => wheel({ deltaY: 8 * (step < STEPS / 2 ? 1 : -1), ctrlKey: true }),
    drag: (step) => mouse('mousemove', (step + 1) * 6, window),
    key: (step) =>
      card.dispatchEvent(
        new KeyboardEvent('keydown', {
          key: way(step) > 0 ? 'ArrowRight' : 'ArrowLeft',
          code: way(step) > 0 ? 'ArrowRight' : 'ArrowLeft',
          bubbles: true,
          cancelable: true,
        }),
      ),
  }

  if (act === 'key') {
    mouse('click', 0)
    await painted()
  }
  if (act === 'drag') {
    mouse('mousedown', 0)
    mouse('mousemove', 3, window)
    await painted()
  }
  const times: number[] = []
  for (let step = 0; step < STEPS; step += 1) {
    const started = performance.now()
    steps[act](step)
    await painted()
    times.push(performance.now() - started)
  }
  if (act === 'drag') {
    mouse('mousemove', 0, window)
    mouse('mouseup', 0, window)
    await painted()
  }
  return times.toSorted((one, other) => one - other)[STEPS / 2]!
}
