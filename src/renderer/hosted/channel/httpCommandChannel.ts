/*
 * Turns a live connection into a command channel: steps go out and are matched with their answers,
 * and incoming frames are handed to the subscriber of their scope or to the settings' callbacks.
 * For each followed scope it remembers the last number heard, and the greeting of every new
 * connection asks for steps after that number, so a reconnect goes on where the last one stopped.
 * Dialling, the heartbeat and parking belong to `liveConnection`, which calls back in here when a
 * frame comes or the connection goes down.
 */
import { recordOf } from '#shared/files/jsonRecord.ts'
import { type Listeners, listeners } from '#shared/listeners.ts'
import type { ClientFrame, FileFrame, ScopeFrame, ServerFrame, StatsFrame } from '#shared/protocol/frames.ts'
import {
  COMPATIBILITY,
  PROTOCOL_VERSION,
  type SpokenVersions,
  STATS_EVERY_MS,
} from '#shared/protocol/protocolVersions.ts'
import { listIn, textIn } from '#shared/protocol/readFields.ts'
import { presenceRoute } from '#shared/protocol/routes.ts'

import { THIS_BUILD } from '../feedback/thisBuild.ts'
import type { CommandChannel, PublishAnswer, SequencedStep, Subscription } from './commandChannel.ts'
import { type ConnectionMinute, connectionMinute } from './connectionMinute.ts'
import type { Door } from './door.ts'
import { type ConnectionEvents, type LiveConnection, liveConnection } from './liveConnection.ts'
import { stepsUnderway } from './stepsUnderway.ts'
import { stepOf } from './wireSteps.ts'

const SETTLING_TRIES = 3

export interface HttpChannelSettings extends ConnectionEvents {
  readonly origin: string
  /** The name of this program, said in every greeting. */
  readonly client: string
  /** Tried in their order. */
  readonly doors: readonly Door[]
  readonly spokenLanguage?: () => SpokenVersions
  readonly fetch?: typeof fetch
  /** What still waits here, for the server's own figures. */
  readonly stats?: () => Pick<StatsFrame, 'pendingResolutions' | 'pendingSteps'>

  /** Every new step, before its subscriber hears it. */
  onStep?(step: SequencedStep): void
  onFile?(frame: FileFrame): void
  onScope?(frame: ScopeFrame): void
  onProgress?(badges: readonly string[]): void
  onPeople?(): void
  onAnswered?(answered: {
    readonly stepId: string
    /** How long it took. */
    readonly ms: number
    readonly answer: PublishAnswer
  }): void
}

interface Followed extends Subscription {
  /** Waits until nothing comes any more that an earlier subscription asked for. */
  readonly isLate: boolean
}

/** The one live connection of a page to a server. */
export interface HttpCommandChannel
  extends
    Required<CommandChannel>,
    Pick<ConnectionMinute, 'firstView'>,
    Pick<LiveConnection, 'backNow' | 'networkGone' | 'park' | 'resume'> {}

/** It keeps no steps beyond the page: one that is not answered is still its sender's. */
export function httpCommandChannel(settings: HttpChannelSettings): HttpCommandChannel {
  const { origin, client, doors, spokenLanguage = () => COMPATIBILITY, stats } = settings
  const followed = new Map<string, Followed>()
  /** The scopes of which this connection has been asked for steps. */
  const streamed = new Set<string>()
  const here = new Map<string, readonly string[]>()
  const hereWatched = new Map<string, Listeners<readonly string[]>>()
  const minute = connectionMinute()
  // `connection` is declared below, but it is read only when a step is sent, and by then it is
  // set.
  const underway = stepsUnderway((frame) => connection.send(frame))

  const connection = liveConnection(
    {
      doors,
      greeting,
      onDown() {
        // Its sender finds out first where the scope stands by now: another may have taken its path.
        underway.giveBack()
        // Whoever was here may be gone by now.
        for (const [scope, names] of here) if (names.length > 0) tellPresence(scope, [])
      },
      onFrame: heard,
    },
    settings,
  )
  const reports =
    stats &&
    setInterval(() => {
      // Without a connection the minute is not closed, since its report could not be sent.
      if (connection.isUp()) connection.send(minute.close(connection.count(), stats()))
    }, STATS_EVERY_MS)

  // A new connection brings nothing that an old one was asked for, so no subscription is late any
  // more and `streamed` is built up afresh. A scope last heard at 7 is asked for after 7.
  function greeting(): readonly ClientFrame[] {
    const { generation, folderFormat } = spokenLanguage()
    streamed.clear()
    for (const [scope, subscription] of followed) {
      streamed.add(scope)
      followed.set(scope, { ...subscription, isLate: false })
    }
    return [
      {
        type: 'hello',
        client,
        protocol: PROTOCOL_VERSION,
        generation,
        folderFormat,
        ...(THIS_BUILD.core !== '' && { build: THIS_BUILD.core }),
      },
      ...[...followed.values()].map(({ scope, after }) => ({ type: 'subscribe' as const, scope, after })),
    ]
  }

  function heard(frame: ServerFrame) {
    switch (frame.type) {
      case 'ack':
      case 'refused': {
        // A refusal that names no step concerns the whole connection, and `liveConnection` deals
        // with it.
        if (frame.stepId === undefined) return
        const answered = underway.answer(frame)
        if (!answered) return
        minute.answered(answered.ms)
        settings.onAnswered?.(answered)
        return
      }
      case 'step': {
        const subscription = followed.get(frame.scope)
        // Drops what was heard already: with `after` at 5, step 5 is ignored and 6 goes through.
        // Steps of a scope without a subscription still reach `onStep`.
        if (subscription && (subscription.isLate || frame.seq <= subscription.after)) return
        const step = stepOf(frame)
        // The position moves before anybody hears the step. Moved afterwards, it would overwrite
        // the `after` of a subscription that a listener has just made.
        goOnFrom(frame.scope, frame.seq)
        settings.onStep?.(step)
        subscription?.on(step)
        return
      }
      case 'gap':
        if (followed.get(frame.scope)?.isLate) return
        // The steps up to the head will not come one by one, so the position jumps there.
        goOnFrom(frame.scope, frame.head)
        followed.get(frame.scope)?.onGap(frame.head)
        return
      case 'file':
        // A file frame may have no number, and the position must not go back: at 4 it stays 4
        // without one, and goes to 6 with a 6.
        goOnFrom(frame.scope, Math.max(frame.seq ?? 0, followed.get(frame.scope)?.after ?? 0))
        settings.onFile?.(frame)
        return
      case 'presence':
        tellPresence(frame.scope, frame.names)
        return
      case 'progress':
        settings.onProgress?.(frame.badges)
        return
      case 'people':
        settings.onPeople?.()
        return
      case 'scope':
        settings.onScope?.(frame)
        return
      // A pong has already done its work by ending the silence, and a welcome does not come this
      // far.
      case 'pong':
      case 'welcome':
    }
  }

  function askForSteps(scope: string) {
    const subscription = followed.get(scope)
    if (!subscription) return
    streamed.add(scope)
    // Nothing goes out while no connection is open; the next greeting asks for this scope instead.
    connection.send({ type: 'subscribe', scope, after: subscription.after })
  }

  /** Steps for the subscription before may still be on their way: heard now, they would hide those in between. */
  async function followLate({ scope, on }: Subscription) {
    connection.send({ type: 'unsubscribe', scope })
    await connection.settled()
    const subscription = followed.get(scope)
    // During the wait the subscription may have been ended or replaced, or a new greeting may have
    // asked for its steps already. Asking again is right in none of these cases.
    if (!subscription?.isLate || subscription.on !== on) return
    followed.set(scope, { ...subscription, isLate: false })
    askForSteps(scope)
  }

  function goOnFrom(scope: string, after: number) {
    const subscription = followed.get(scope)
    if (subscription) followed.set(scope, { ...subscription, after })
  }

  function tellPresence(scope: string, names: readonly string[]) {
    here.set(scope, names)
    hereWatched.get(scope)?.tell(names)
  }

  return {
    id: `hosted:${origin}`,
    publish(step) {
      // Steps do not queue up here: the rejection tells the sender to try again.
      return connection.isUp() ? underway.send(step) : Promise.reject(new Error('no connection'))
    },
    subscribe(subscription) {
      const { scope } = subscription
      // A scope stays in `streamed` after it is unsubscribed, so following it again on the same
      // connection also waits for the old steps to run out.
      const isLate = streamed.has(scope)
      followed.set(scope, { ...subscription, isLate })
      if (isLate) void followLate(subscription)
      else askForSteps(scope)
      return () => {
        // Another may have taken its place.
        if (followed.get(scope)?.on !== subscription.on) return
        followed.delete(scope)
        connection.send({ type: 'unsubscribe', scope })
      }
    },
    async presence(scope) {
      await connection.whenUp()
      try {
        const ask = settings.fetch ?? fetch
        const answer = await ask(`${origin}${presenceRoute(scope)}`, { credentials: 'include' })
        const { names } = recordOf(await answer.json())
        // An error or an answer without a list leaves the names last heard in place.
        if (answer.ok && Array.isArray(names)) here.set(scope, listIn(names, textIn))
      } catch {
        // Those of whom we last heard are still the best answer.
      }
      return here.get(scope) ?? []
    },
    watchPresence(scope, listener) {
      const watching = hereWatched.get(scope) ?? listeners<readonly string[]>()
      hereWatched.set(scope, watching)
      return watching.add(listener)
    },
    async settled() {
      for (let tries = 0; tries < SETTLING_TRIES; tries += 1) {
        await connection.whenUp()
        const before = connection.count()
        await connection.settled()
        // A changed count means that another connection came up meanwhile, and the wait covered
        // only the one before, so it starts over. After the last try it returns even if nothing
        // has settled.
        if (connection.isClosed() || (connection.isUp() && connection.count() === before)) return
      }
    },
    close() {
      // Hanging up also runs `onDown`, so steps still underway are given back and presence
      // watchers hear an empty list.
      connection.close()
      clearInterval(reports)
    },
    firstView: minute.firstView,
    park: connection.park,
    resume: connection.resume,
    backNow: connection.backNow,
    networkGone: connection.networkGone,
  }
}
