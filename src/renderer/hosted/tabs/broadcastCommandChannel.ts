import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { given } from '#shared/given.ts'
import { byId } from '#shared/order.ts'

import type { CommandChannel, Subscription } from '../channel/commandChannel.ts'
import { type Ask, type BusMessage, isBusMessage, type NumberedStep, type Reply } from './busMessages.ts'
import { type Sequencer, sequencer } from './sequencer.ts'

type Bus = Pick<BroadcastChannel, 'addEventListener' | 'close' | 'postMessage'>

export interface BroadcastChannelSettings {
  readonly name: string
  /** What this tab is called. */
  readonly by: string
  readonly bus: Bus
  /** Tells that the tab goes, which nobody closes the channel for. */
  readonly page?: Pick<Window, 'addEventListener' | 'removeEventListener'>
  readonly locks: { request(name: string, work: () => Promise<void>): Promise<unknown> }
  /** Where the tab that puts the steps in order writes them. */
  readonly scopes: Pick<ScopeRepository, 'apply' | 'state' | 'tree'>
}

interface Followed {
  readonly subscription: Subscription
  /** The newest step that the subscriber has, and the revision that its model is at. */
  at: Pick<Subscription, 'after' | 'openedFrom'>
  /** Steps that have come while it is not known yet which ones the subscriber lacks; absent from then on. */
  early?: NumberedStep[] | undefined
}

type Distributed<Message> = Message extends unknown ? Omit<Message, 'id'> : never

export interface BroadcastCommandChannel extends CommandChannel {
  /** This tab has written the scope past all steps: the others are to read it again. */
  wrote(scope: string): void
}

/** Lets the tabs of one browser share their steps. The one that holds the lock puts them in order for all. */
export function broadcastCommandChannel(settings: BroadcastChannelSettings): BroadcastCommandChannel {
  const { name, by, bus, page, locks, scopes } = settings
  const member = crypto.randomUUID()
  const room = new Map<string, string>()
  const followed = new Set<Followed>()
  const waiting = new Map<string, (reply: Reply) => void>()
  const heard = new Map<string, number>()
  /** What others have asked and nobody has answered yet: it is for whoever takes over. */
  const unanswered = new Map<string, Ask>()
  let order: Sequencer | undefined
  let asks = 0
  let close = () => {}
  const closed = new Promise<void>((end) => (close = end))
  let isClosed = false

  function say(message: BusMessage) {
    if (!isClosed) bus.postMessage(message)
  }

  const followersOf = (scope: string) =>
    [...followed].filter(({ subscription }) => subscription.scope === scope)

  function hand(numbered: NumberedStep) {
    const { scope, seq } = numbered.step
    heard.set(scope, seq)
    for (const each of followersOf(scope)) {
      if (each.early) each.early.push(numbered)
      else pass(each, numbered)
    }
  }

  function pass(to: Followed, { step, revision }: NumberedStep) {
    to.at = { after: step.seq, openedFrom: revision }
    to.subscription.on(step)
  }

  function missed(scope: string) {
    for (const { subscription } of followersOf(scope)) subscription.onGap()
  }

  async function catchUp(entry: Followed): Promise<void> {
    entry.early = []
    const { scope, onGap, onRead } = entry.subscription
    const message = await askOrder({ k: 'since', scope, ...entry.at }).catch(() => undefined)
    if (message?.k !== 'run' || !followed.has(entry)) return
    const { steps, held, head, gap } = message
    const since = entry.early.filter(({ step }) => step.seq > head)
    entry.early = undefined
    if (gap) onGap()
    else onRead?.(steps[0] ? steps[0].step.seq - 1 : head, held)
    for (const each of [...steps, ...since]) pass(entry, each)
  }

  /** What the tab before wrote last may not have been told. */
  function catchUpAll() {
    for (const each of followed) if (!each.early) void catchUp(each)
  }

  /** Nothing where this tab closes first: whoever takes over answers. */
  async function answer(ask: Ask, by: Sequencer): Promise<void> {
    const message = await reply(ask, by).catch(() => undefined)
    if (!message) return
    say(message)
    answered(message)
  }

  async function reply(ask: Ask, by: Sequencer): Promise<Reply> {
    if (ask.k === 'since') return { k: 'run', id: ask.id, ...(await by.since(ask)) }
    return { k: 'answer', id: ask.id, answer: await by.publish(ask.step, ask.by) }
  }

  /** Asks whoever holds the lock. While any tab is open one of them does, so that an answer comes. */
  async function askOrder(asked: Distributed<Ask>): Promise<Reply> {
    asks += 1
    const ask = { ...asked, id: `${member}#${asks}` } as Ask
    if (order) return reply(ask, order)
    return new Promise((take) => {
      waiting.set(ask.id, take)
      unanswered.set(ask.id, ask)
      say(ask)
    })
  }

  function answered(message: Reply) {
    unanswered.delete(message.id)
    waiting.get(message.id)?.(message)
    waiting.delete(message.id)
  }

  function hear(message: BusMessage) {
    switch (message.k) {
      case 'hello':
      case 'here':
        room.set(message.member, message.by)
        if (message.k === 'hello') say({ k: 'here', member, by })
        return
      case 'bye':
        room.delete(message.member)
        return
      case 'step':
        hand(message)
        return
      case 'anew':
        catchUpAll()
        return
      case 'gap':
        missed(message.scope)
        return
      case 'publish':
      case 'since':
        if (order) void answer(message, order)
        else unanswered.set(message.id, message)
        return
      case 'answer':
      case 'run':
        answered(message)
    }
  }

  bus.addEventListener('message', ({ data }) => {
    if (!isClosed && isBusMessage(data)) hear(data)
  })
  void locks.request(`tolmar:sequencer:${name}`, async () => {
    if (isClosed) return
    const taken = sequencer({
      scopes,
      heard: new Map(heard),
      onStep(numbered) {
        say({ k: 'step', ...numbered })
        hand(numbered)
      },
      onGap(scope) {
        say({ k: 'gap', scope })
        missed(scope)
      },
    })
    order = taken
    say({ k: 'anew' })
    catchUpAll()
    for (const ask of unanswered.values()) void answer(ask, taken)
    await closed
    await taken.close()
  })
  say({ k: 'hello', member, by })
  const leave = () => say({ k: 'bye', member })
  page?.addEventListener('pagehide', leave)

  return {
    id: `broadcast:${name}`,
    async publish(step) {
      const message = await askOrder({ k: 'publish', by, step })
      if (message.k !== 'answer') throw new Error('a step was answered as something else')
      return message.answer
    },
    subscribe(subscription) {
      const { after, openedFrom } = subscription
      const entry: Followed = { subscription, at: given({ after, openedFrom }) }
      followed.add(entry)
      void catchUp(entry)
      return () => void followed.delete(entry)
    },
    wrote: (scope) => say({ k: 'gap', scope }),
    presence: async () => [...new Set([by, ...room.values()])].toSorted(byId),
    close() {
      if (isClosed) return
      leave()
      page?.removeEventListener('pagehide', leave)
      isClosed = true
      close()
      bus.close()
    },
  }
}
