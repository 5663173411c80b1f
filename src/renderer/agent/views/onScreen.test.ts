/*
 * Checks the tools that need the app's window: rendering, tidying, routing and focusing. A fake
 * renderer writes down what it is asked for, so the tests can tell both the answer and the order
 * of operations behind it. They also cover what must hold back the screen: an agent that was
 * stopped, an open draft and withheld names.
 */
import { setImmediate } from 'node:timers/promises'

import { expect, test } from 'vitest'

import { connectAgent, refusal } from '#test/drivers/agentDriver.ts'

import { type RendererOperations, RendererRefused } from '../session/rendererOperations.ts'

const view = (id: string, kind: string) => ({ id, kind, name: id, members: [] })
/**
 * The bytes that the fake renderer hands out as a picture; in an answer they appear as the base64
 * text iVBORw==.
 */
const PNG = new Uint8Array([137, 80, 78, 71])

/** A window that draws whatever it is asked for, and tells what that was. */
async function connect(operations: Partial<RendererOperations> = {}, more: object = {}) {
  // Shared by all operations of the fake, so the entries stand in the order of the calls, each
  // with its name first and its arguments after it.
  const asked: unknown[] = []
  const tell =
    <Answer>(name: string, answer: Answer) =>
    async (...args: readonly unknown[]) => {
      asked.push([name, ...args])
      return answer
    }
  // Operations given by a test are spread last and replace the ones that write to asked, so a
  // replaced operation leaves no entry there.
  const renderer: RendererOperations = {
    show: tell('show', undefined),
    tidy: tell('tidy', undefined),
    route: tell('route', undefined),
    capture: tell('capture', PNG),
    sheet: tell('sheet', { png: PNG, width: 800, height: 600, pixelRatio: 1 }),
    focus: (...args) => void asked.push(['focus', ...args]),
    selected: () => undefined,
    drawn: () => undefined,
    colourBy: () => undefined,
    ...operations,
  }
  const board = {
    ...view('landscape', 'layer7'),
    members: [{ id: 'crm', zone: 'landscape' }],
    geometry: { nodes: [{ id: 'crm', x: 400, y: 300 }] },
  }
  // This drawing has a stored picture, whereas the one named 'drawing' among the others has none
  // and cannot be rendered.
  const drawn = { ...view('drawn', 'drawing'), drawing: { xml: '', links: [], picture: 'sha256:1' } }
  const others = ['container', 'chart', 'sheet', 'drawing'].map((kind) => view(kind, kind))
  // The order of the spreads matters: view brings the new id and kind but also empty members, so
  // the card is set again after it. The waypoint lies well to the left of the card.
  const bent = {
    ...board,
    ...view('bent', 'container'),
    members: [{ id: 'crm' }],
    geometry: { ...board.geometry, routes: [{ relationId: 'flow', waypoints: [{ x: 150, y: 350 }] }] },
  }
  // The landscape comes first and is the view that calls without a diagramId work on.
  const diagrams = [board, ...others, drawn, bent]
  const agent = await connectAgent({ scopes: { sales: { diagrams } }, session: { renderer }, ...more })
  const render = async (args: object = {}) => {
    const said = await agent.call('diagram.render', args)
    // An answer with a picture holds the picture first and its description as JSON text second. A
    // refusal has no such text and is returned as it came.
    const [picture, text] = (said.content ?? []) as readonly {
      readonly data?: string
      readonly text?: string
    }[]
    return text?.text === undefined ? said : { ...JSON.parse(text.text), png: picture?.data }
  }
  return { ...agent, asked, render }
}

test('a picture keeps to its pixels, and says how they map to the board', async () => {
  const { render, asked } = await connect()
  const said = await render({ elementIds: ['crm'], maxPixels: 250_000 })
  // The bounds reach 60 beyond the card on every side: 400 less 60 is 340, and a width of 200 plus
  // 120 is 320.
  expect(said).toMatchObject({
    bounds: { x: 340, y: 240, width: 320, height: 250 },
    padding: 40,
    png: 'iVBORw==',
  })
  // At two pixels to a unit the bounds alone would take 640 by 500, which is 320,000 pixels, so
  // the ratio has to drop below 2 to keep to the cap.
  expect(said.width * said.height).toBeLessThanOrEqual(250_000)
  expect(asked).toEqual([
    ['show', 'landscape'],
    ['capture', expect.objectContaining({ diagramId: 'landscape', pixelRatio: said.pixelRatio })],
  ])
  // A small area does not run into the cap and gets the ratio of 2.
  expect(await render({ x: 0, y: 0, width: 10, height: 10 })).toMatchObject({ pixelRatio: 2 })
  expect(await render({ diagramId: 'container' })).toEqual(refusal('agent.notDrawn', 'nothing to draw'))
  // The route counts towards the bounds: they begin at its waypoint at x 150 and run to the right
  // edge of the card at 600, hence 450.
  expect(await render({ diagramId: 'bent' })).toMatchObject({ bounds: { x: 150, width: 450 } })
  expect(await render({ elementIds: ['shop'] })).toEqual(refusal('agent.notDrawn', 'shop'))
  // The width told is that of the picture that came back, 800, and not the 900 asked for as the
  // page width.
  expect(await render({ diagramId: 'sheet', pageWidth: 900 })).toMatchObject({ kind: 'sheet', width: 800 })
  expect(await render({ diagramId: 'drawn' })).toMatchObject({ kind: 'drawing', png: 'iVBORw==' })
  expect(await render({ diagramId: 'drawing' })).toMatchObject({ refusal: 'agent.notDrawn' })
})

test('pictures asked for together are taken one after another, until the person stops the agent', async () => {
  const shown: string[] = []
  const { render, shell } = await connect({
    // Fails if another picture was begun while this one was waiting, as the last id shown is then
    // a different one. Two calls made together can therefore succeed only if they run one after
    // the other.
    async sheet(id) {
      shown.push(id)
      // The third picture is the first of the second pair. Ending the driving here stops that one
      // under way and the one still waiting behind it.
      if (shown.length === 3) shell.driving.end('person')
      await setImmediate()
      if (shown.at(-1) !== id) throw new RendererRefused('gone')
      return { png: PNG, width: 800, height: 600, pixelRatio: 1 }
    },
  })
  const both = () => Promise.all(['chart', 'sheet'].map((diagramId) => render({ diagramId })))
  expect(await both()).toMatchObject([{ kind: 'chart' }, { kind: 'sheet' }])

  expect(await both()).toMatchObject([{ refusal: 'agent.stopped' }, { refusal: 'agent.stopped' }])
  shell.driving.start()
  expect(await render({ diagramId: 'drawn' })).toMatchObject({ kind: 'drawing' })
  // The sheet of the second pair is not in the list: it was refused without reaching the renderer.
  // Once driving starts again, the next picture goes through.
  expect(shown).toEqual(['chart', 'sheet', 'chart', 'drawn'])
})

test('where names are withheld, no picture shows any', async () => {
  let colour = 'none'
  // Showing the board changes its colouring from 'none' to 'owner'. The colour must therefore be
  // looked at after the show, as a check made before it would let the picture through.
  const changes = { show: async () => void (colour = 'owner'), colourBy: () => colour }
  const { render, asked } = await connect(changes, { policy: { agentsSee: 'pseudonyms' }, people: [] })
  const refused = { refusal: 'agent.badArguments', detail: expect.stringContaining('withholds names') }
  expect(await render({ diagramId: 'chart' })).toEqual(refused)
  expect(await render()).toEqual(refused)
  // The replaced show leaves no entry, so an empty list means that neither capture nor sheet was
  // called.
  expect(asked).toEqual([])
  const open = await connect()
  expect(await open.render({ diagramId: 'chart' })).toMatchObject({ kind: 'chart' })
})

test('a board is laid out by the app, and a sheet forgets the places given by hand', async () => {
  const { call, asked } = await connect()
  expect(await call('diagram.tidy')).toMatchObject({ diagramId: 'landscape', drawn: { elements: 1 } })
  expect(await call('diagram.route', { diagramId: 'container' })).toMatchObject({ diagramId: 'container' })
  // The view is shown before each act, and the act carries the agent as its origin.
  expect(asked).toEqual([
    ['show', 'landscape'],
    ['tidy', expect.objectContaining({ origin: 'agent' })],
    ['show', 'container'],
    ['route', expect.objectContaining({ origin: 'agent' })],
  ])
  // Nothing was placed by hand on this sheet, so clearing the places changes nothing and is still
  // a valid answer. It adds no show or tidy of the renderer either, as tidySheet works on the
  // model.
  expect(await call('diagram.tidy', { diagramId: 'sheet' })).toMatchObject({
    cleared: 'places',
    changed: false,
  })
  expect(await call('diagram.route', { diagramId: 'chart' })).toEqual(
    refusal('agent.badArguments', 'a chart is laid out: there is nothing to tidy or route'),
  )
})

test('what is still being laid out when the person stops the agent is not written', async () => {
  const isOver: unknown[] = []
  const { call, shell } = await connect({
    // The signal is looked at on both sides of the stop, with no wait between them, so the abort
    // has to arrive at once. The layout itself ends without an error, and the call must be refused
    // all the same.
    async tidy({ signal }) {
      isOver.push(signal?.aborted)
      shell.driving.end('person')
      isOver.push(signal?.aborted)
    },
  })
  expect(await call('diagram.tidy')).toMatchObject({ refusal: 'agent.stopped' })
  expect(isOver).toEqual([false, true])
})

// A refusal by the renderer is told under a name of its own, with its numbers put into words where
// it has some. Any other error becomes 'agent.noAnswer' with its message.
test.each([
  [new RendererRefused('hidden'), refusal('agent.windowHidden')],
  [
    new RendererRefused('tooLarge', { count: 900, limit: 600 }),
    refusal('agent.tooLarge', '900 boxes, the cap is 600'),
  ],
  [new Error('no paint'), refusal('agent.noAnswer', 'no paint')],
])('%s is told as what it means', async (cause, answer) => {
  const { call } = await connect({ tidy: () => Promise.reject(cause) })
  expect(await call('diagram.tidy')).toEqual(answer)
})

test('while the person is writing, nothing else comes on screen', async () => {
  const { call, render, now, asked } = await connect()
  now.isWriting = true
  const refused = { refusal: 'agent.draftOpen' }
  expect(await render({ diagramId: 'container' })).toMatchObject(refused)
  expect(await call('diagram.tidy', { diagramId: 'container' })).toMatchObject(refused)
  expect(await call('focus', { elementId: 'crm' })).toMatchObject(refused)
  // Not even a show may have reached the renderer, since that alone would take the draft off the
  // screen.
  expect(asked).toEqual([])
  now.isWriting = false
  expect(await call('focus', { elementId: 'crm' })).toMatchObject({ focused: true })
  // Once the draft is closed, an unknown element is refused for its own sake and no longer because
  // of the writing.
  expect(await call('focus', { elementId: 'gone' })).toEqual(refusal('agent.unknownId', 'element gone'))
})

test.each(['diagram.render', 'diagram.route'] as const)('%s leaves the page over the view', async (tool) => {
  const { call, now } = await connect()
  // A page such as the roadmap covers the view. The tool must take it away, or the person would
  // not see what is drawn.
  now.screen = { ...now.screen, page: { page: 'roadmap' } }
  expect(await call(tool)).not.toHaveProperty('refusal')
  expect(now.screen).not.toHaveProperty('page')
})

test('an element is pointed at where the person sees it', async () => {
  const { call, now, asked } = await connect()
  now.screen = { ...now.screen, page: { page: 'roadmap' } }
  expect(await call('focus', { elementId: 'crm' })).toMatchObject({ focused: true })
  expect(now.screen).not.toHaveProperty('page')
  // The element shop is known but stands on no view, which is a different refusal from that of an
  // unknown id.
  expect(await call('focus', { elementId: 'shop' })).toMatchObject({ refusal: 'agent.notDrawn' })
  await call('focus', { elementId: 'sales-team' })
  // The unit is pointed at in the chart although the landscape was the view in use, and the
  // refused focus on shop never reached the renderer.
  expect(asked).toEqual([
    ['focus', 'crm', 'landscape'],
    ['focus', 'sales-team', 'chart'],
  ])
})
