/*
 * Drives the HTTP command channel in two ways. The first tests run it against a hosted server
 * driver, through an event stream and through a web socket, with pages that publish steps, follow
 * the sales scope and sign in or out. Others put a door in the test's own hand and move a fake
 * clock, so that dialling, silence and lost answers happen at exact moments. Numbers in the sales
 * scope start from one step that is already there, so the first step published gets 2.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'

import type { Environment } from '#environment/environment.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import type { ClientFrame, ServerFrame } from '#shared/protocol/frames.ts'
import { type ServerAccess, salesServer, signedInPage, signedOutPage } from '#test/drivers/hostedServer.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import type { CommandChannel, PublishAnswer, SequencedStep, StepEnvelope } from './commandChannel.ts'
import type { Door, DoorHearer } from './door.ts'
import { eventStreamDoor } from './eventStreamDoor.ts'
import { type HttpChannelSettings, httpCommandChannel } from './httpCommandChannel.ts'
import { webSocketDoor } from './webSocketDoor.ts'

const doors = {
  events: (origin: string, { fetch }: ServerAccess) => eventStreamDoor({ origin, fetch }),
  socket: (origin: string, { WebSocket }: ServerAccess) => webSocketDoor({ origin, WebSocket }),
}

function opened(settings: Omit<HttpChannelSettings, 'client'>) {
  const channel = httpCommandChannel({ client: 'Test', ...settings })
  // Closing ends the channel's redialling and its timers, which would otherwise outlive the test.
  onTestFinished(channel.close)
  return channel
}

/** Sends a step as whoever made it does: once more while it has no answer. */
async function send(channel: Required<CommandChannel>, step: StepEnvelope): Promise<PublishAnswer> {
  // `publish` rejects at once while there is no connection, so waiting here first keeps the retry
  // from spinning. The same step goes out each time, with the same `stepId`.
  await channel.settled()
  return channel.publish(step).catch(() => send(channel, step))
}

/** Somebody's page, which follows the scope from its first step on. */
function pageOf(environment: Environment, name: string, door: (typeof doors)['socket']) {
  const { origin } = environment
  const page = signedInPage(environment, name)
  const steps: SequencedStep[] = []
  const gaps: (number | undefined)[] = []
  const channel = opened({ origin, fetch: page.fetch, doors: [door(origin, page)] })
  // Following after 1 leaves out the step that the scope begins with, so `heard` lists just what
  // the tests add.
  channel.subscribe({
    scope: 'sales',
    after: 1,
    on: (step) => steps.push(step),
    onGap: (head) => gaps.push(head),
  })
  const publish = (stepId: string, base = 1) =>
    send(channel, { scope: 'sales', stepId, base, command: addDuty(stepId), at: 5 })
  const heard = () => steps.map(({ stepId }) => stepId)
  return { channel, publish, heard, gaps }
}

describe.each(Object.entries(doors))('over %s', (_, door) => {
  test('a step gets its number and comes to everybody in the scope', async () => {
    const { environment } = await salesServer()
    const [ada, bo] = [pageOf(environment, 'Ada', door), pageOf(environment, 'Bo', door)]
    await expect(ada.publish('one')).resolves.toMatchObject({ seq: 2 })
    // The same `stepId` again gets its first number back, 2 and not 3.
    await expect(ada.publish('one')).resolves.toMatchObject({ seq: 2 })
    await expect(bo.publish('two', 2)).resolves.toMatchObject({ seq: 3 })
    // An answer can come before the steps of the scope have all been heard, so the page settles
    // before its list is read.
    await ada.channel.settled()
    expect(ada.heard()).toEqual(['one', 'two'])
    await expect(ada.channel.presence('sales')).resolves.toEqual(['Ada', 'Bo'])
  })

  test('a step whose answer got lost lands once, and is answered', async () => {
    const { environment, duties } = await salesServer()
    const ada = pageOf(environment, 'Ada', door)
    environment.loseAnswers(1)
    // Both calls carry one `stepId`, so both are answered with 2, and the duties grow from one to
    // two, not to three.
    const both = [ada.publish('one'), ada.publish('one')]
    await expect(Promise.all(both)).resolves.toMatchObject([{ seq: 2 }, { seq: 2 }])
    expect(await duties()).toHaveLength(2)
  })

  test('nothing is lost while the server is away', async () => {
    const { environment } = await salesServer()
    const [ada, bo] = [pageOf(environment, 'Ada', door), pageOf(environment, 'Bo', door)]
    await ada.publish('one')
    await environment.stop()
    // Both steps build on 2 and race once the server is back. Either may land first, so the names
    // are sorted below, and the second check asks only that both pages heard the same order.
    const waiting = [ada.publish('two', 2), bo.publish('three', 2)]
    await environment.start()
    await Promise.all(waiting)
    await Promise.all([ada.channel.settled(), bo.channel.settled()])
    expect(ada.heard().toSorted()).toEqual(['one', 'three', 'two'])
    expect(bo.heard()).toEqual(ada.heard())

    await environment.stop()
    // The scope stands at 4 by now: its first step, then one, two and three. This change makes it
    // 5 while no page is connected, and with the log lost the pages cannot be sent the step
    // itself, so they hear of a gap with head 5.
    await changeScope(environment.repositoriesFor('Bo').scopes, 'sales', () => [addDuty('four')])
    environment.loseLog()
    await environment.start()
    await expect.poll(() => ada.gaps).toEqual([5])
  })

  test('nothing is sent before the server knows who it is from', async () => {
    const { environment, duties } = await salesServer()
    const { origin } = environment
    let page = signedOutPage(environment)
    const refusals: string[] = []
    // The door is made anew at every dial, so each dial uses whichever page is set by then.
    const channel = opened({
      origin,
      doors: [{ open: (hearer) => door(origin, page).open(hearer) }],
      onRefused: ({ reason }) => refusals.push(reason),
    })
    const step = { scope: 'sales', stepId: 'one', base: 1, command: addDuty('one'), at: 5 }
    const waiting = send(channel, step)
    await expect.poll(() => refusals).toEqual(['auth'])
    // A refusal parks the connection, and `backNow` does nothing while it is parked. Only `resume`
    // dials again, so the waiting step stays unsent and no second refusal comes.
    channel.backNow()
    expect(await duties()).toHaveLength(1)

    page = signedInPage(environment, 'Bo')
    channel.resume()
    await expect(waiting).resolves.toMatchObject({ seq: 2 })
    expect(refusals).toHaveLength(1)
  })
})

test('a request that gets an error for an answer is made again before those after it', async () => {
  const { environment } = await salesServer()
  const { origin } = environment
  const page = signedInPage(environment, 'Ada')
  const failing = ['/api/subscribe', '/api/scopes/sales/steps']
  const flaky: typeof fetch = async (input, init) => {
    const at = failing.findIndex((route) => input === origin + route)
    if (at === -1) return page.fetch(input, init)
    // Each route fails only once: it leaves the list here, and the next request to it reaches the
    // server.
    failing.splice(at, 1)
    return new Response('busy', { status: 503 })
  }
  const ada = pageOf(environment, 'Ada', () => eventStreamDoor({ origin, fetch: flaky }))
  // The steps are published together and the first request for steps gets the 503. If the second
  // went ahead during the retry, the numbers would come out as 3 and 2.
  const answers = await Promise.all([ada.publish('one'), ada.publish('two')])
  expect(answers).toMatchObject([{ seq: 2 }, { seq: 3 }])
  // An empty list proves that both failures really took place.
  expect(failing).toEqual([])
})

/** A door that the test opens and speaks through. */
function doorInHand() {
  const said: ClientFrame[] = []
  // One entry for each dial, in order, so `tries[1]` is the second time this door was opened.
  const tries: (DoorHearer & { readonly open: () => void; readonly fail: () => void })[] = []
  const door: Door = {
    open(hearer) {
      let close = () => {}
      const opened = new Promise<void>((open, fail) => {
        // Closing rejects `opened`, which is how a dial that takes too long ends. After `open` has
        // been called the rejection changes nothing.
        close = () => fail(new Error('closed'))
        tries.push({ ...hearer, open, fail: close })
      })
      return { opened, close, send: (frame) => said.push(frame), settled: async () => {} }
    },
  }
  return { door, said, tries }
}
const welcome: ServerFrame = { type: 'welcome', protocol: 1, coreCommit: '', you: null, seq: {}, scopes: {} }
/**
 * Lets waiting promise callbacks run without moving the clock.
 */
const soon = () => vi.advanceTimersByTimeAsync(0)

test('a door that says nothing is given up, and one that worked is not the only one for ever', async () => {
  vi.useFakeTimers()
  const [first, second] = [doorInHand(), doorInHand()]
  opened({ origin: 'https://a.example', doors: [first.door, second.door] })
  // A door has 20 seconds to open. Then the first is closed, and the second is tried in the same
  // round without a pause.
  await vi.advanceTimersByTimeAsync(20_000)
  expect([first.tries.length, second.tries.length]).toEqual([1, 1])
  second.tries[0]!.open()
  await soon()
  second.tries[0]!.onFrame(welcome)

  // The loss counts as failure one and the three failed dials as two to four. Until the count
  // passes three only the door that worked is dialled, so the first door still has its single try
  // after the loop and gets its second in the next round.
  second.tries[0]!.onLost()
  for (const dial of [1, 2, 3]) {
    await vi.advanceTimersByTimeAsync(5000)
    second.tries[dial]!.fail()
    await soon()
  }
  expect(first.tries).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(5000)
  expect(first.tries).toHaveLength(2)
})

test('silence ends a connection, and whoever was there is no longer shown', async () => {
  vi.useFakeTimers()
  const { door, said, tries } = doorInHand()
  const up: boolean[] = []
  const names: (readonly string[])[] = []
  const channel = opened({
    origin: 'https://a.example',
    doors: [door],
    onConnection: (isUp) => up.push(isUp),
    stats: () => ({ pendingSteps: 2, pendingResolutions: 0 }),
  })
  channel.watchPresence('sales', (now) => names.push(now))
  tries[0]!.open()
  await soon()
  tries[0]!.onFrame(welcome)
  tries[0]!.onFrame({ type: 'presence', scope: 'sales', names: ['Bo'] })
  channel.firstView(812.4)

  // The pong at 59 seconds starts the wait for silence afresh, so the connection is still up at
  // 118 seconds. It ends one second later, 60 seconds after the pong.
  await vi.advanceTimersByTimeAsync(59_000)
  tries[0]!.onFrame({ type: 'pong' })
  await vi.advanceTimersByTimeAsync(59_000)
  expect(up).toEqual([true])
  expect(said.filter(({ type }) => type === 'ping')).toHaveLength(5)
  expect(said).toContainEqual({
    type: 'stats',
    bootMs: 812,
    pendingSteps: 2,
    pendingResolutions: 0,
    reconnects: 0,
  })
  await vi.advanceTimersByTimeAsync(1000)
  expect(up).toEqual([true, false])
  // Nobody told the channel that Bo left: losing the connection empties the list by itself.
  expect(names).toEqual([['Bo'], []])

  const unsent = channel.publish({ scope: 'sales', stepId: 'a', base: 0, command: addDuty('a'), at: 5 })
  await expect(unsent).rejects.toThrow('no connection')
})

test('a step without an answer goes out again as the same one, and is timed from the first time on', async () => {
  vi.useFakeTimers()
  const { door, said, tries } = doorInHand()
  const times: number[] = []
  const channel = opened({
    origin: 'https://a.example',
    doors: [door],
    onAnswered: ({ ms }) => times.push(ms),
  })
  // The welcome matters: until it is heard the connection is not up, and `publish` would reject.
  const connect = async (dial: number) => {
    tries[dial]!.open()
    await soon()
    tries[dial]!.onFrame(welcome)
  }
  const publish = () =>
    channel.publish({ scope: 'sales', stepId: 'a', base: 0, command: addDuty('a'), at: 5 })
  await connect(0)
  const lost = publish()
  tries[0]!.onLost()
  await expect(lost).rejects.toThrow('the connection went')
  // This second brings the next dial, and it is the only time that passes between the first
  // sending and the answer, hence the 1000 below. Timed from the second sending it would be 0.
  await vi.advanceTimersByTimeAsync(1000)
  await connect(1)
  const again = publish()
  tries[1]!.onFrame({ type: 'ack', stepId: 'a', seq: 1 })
  await again
  const [first, second] = said.filter(({ type }) => type === 'publish')
  expect(second).toEqual(first)
  expect(times).toEqual([1000])
})

test('a step stays here when somebody else has signed in meanwhile, in whichever tab', async () => {
  const { environment, duties } = await salesServer()
  const { origin } = environment
  const [ada, bo] = [signedInPage(environment, 'Ada'), signedInPage(environment, 'Bo')]
  let browser = ada
  const greeted: (string | undefined)[] = []
  const channel = opened({
    origin,
    doors: [eventStreamDoor({ origin, fetch: (input, init) => browser.fetch(input, init) })],
    // This runs before the connection counts as up. Parking here keeps it from getting there, so
    // the sender of the waiting step goes on waiting.
    onWelcome({ you }) {
      greeted.push(you?.name)
      if (you?.name !== 'Ada') channel.park()
    },
  })
  const publish = (stepId: string) =>
    send(channel, { scope: 'sales', stepId, base: 1, command: addDuty(stepId), at: 5 })
  await publish('before')
  browser = bo
  const waiting = publish('after')
  await expect.poll(() => greeted).toEqual(['Ada', 'Bo'])
  // Two are the duty that was there and the one named before; the step made as Ada has not landed
  // under Bo's name.
  expect(await duties()).toHaveLength(2)
  browser = ada
  channel.resume()
  await waiting
  expect(await duties()).toHaveLength(3)
})
