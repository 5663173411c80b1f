import { randomUUID } from 'node:crypto'

import { byId } from '#shared/order.ts'
import type {
  AckFrame,
  ConnectionRefusedFrame,
  Followed,
  Greeting,
  HostedPerson,
  PublishFrame,
  ServerFrame,
  StepRefusedFrame,
  WelcomeFrame,
} from '#shared/protocol/frames.ts'
import { PROTOCOL_VERSION, type SpokenVersions } from '#shared/protocol/protocolVersions.ts'

import type { Organisation } from '../organisation/organisation.ts'
import { movedFor, sees } from '../organisation/practiceScopes.ts'

/** One client's live connection, however its frames travel. */
export interface Conversation {
  readonly id: string
  readonly person: HostedPerson | undefined
  /** Whether it has been greeted. */
  isWelcome: boolean
  /** The scopes that it follows, each with the number that it asked to go on from. */
  readonly follows: Map<string, number>
  send(frame: ServerFrame): void
  cut(): void
}

export interface Conversations {
  begin(wire: Pick<Conversation, 'cut' | 'person' | 'send'>): Conversation
  end(conversation: Conversation): void
  named(id: string | null, person: HostedPerson | undefined): Conversation | undefined
  welcome(person: HostedPerson | undefined): WelcomeFrame
  greet(conversation: Conversation, greeting: Greeting): ConnectionRefusedFrame | WelcomeFrame
  follow(conversation: Conversation, followed: Followed): void
  unfollow(conversation: Conversation, scope: string): void
  namesIn(scope: string): readonly string[]
  /** Says this to everybody. */
  tellAll(frame: ServerFrame): void
  /** Says this wherever that person is signed in. */
  tell(person: HostedPerson, frame: ServerFrame): void
  /** Nothing where the answer is to get lost. */
  publish(step: PublishFrame, person: HostedPerson): Promise<AckFrame | StepRefusedFrame | undefined>
  /** So many steps land without their senders hearing of it: their connections break first. */
  loseAnswers(count: number): void
  cutAll(): void
}

const SENTENCES = {
  auth: 'Sign in to this server first.',
  core: 'This server needs another version of the app.',
  format: 'This server keeps its folders in another format.',
  protocol: 'This server speaks another version of the protocol.',
}

export function conversationsOver(organisation: Organisation, speaks: () => SpokenVersions): Conversations {
  const all = new Map<string, Conversation>()
  let answersToLose = 0

  const followersOf = (scope: string) => [...all.values()].filter(({ follows }) => follows.has(scope))
  const namesIn = (scope: string) =>
    followersOf(scope)
      .flatMap(({ person }) => person?.name ?? [])
      .toSorted(byId)
  const tellPresence = (scope: string) => {
    const names = namesIn(scope)
    for (const follower of followersOf(scope)) follower.send({ type: 'presence', scope, names })
  }

  organisation.onStep((step) => {
    for (const follower of followersOf(step.scope)) follower.send({ type: 'step', ...step })
  })
  const tellAll = (frame: ServerFrame) => {
    for (const conversation of all.values()) if (conversation.isWelcome) conversation.send(frame)
  }
  organisation.onMoved((frame) => {
    for (const { isWelcome, person, send } of all.values()) {
      if (isWelcome && person) send(movedFor(person, frame))
    }
  })

  const welcome = (person: HostedPerson | undefined): WelcomeFrame => ({
    type: 'welcome',
    protocol: PROTOCOL_VERSION,
    coreCommit: 'development',
    ...speaks(),
    you: person ?? null,
    // Even the names of scopes are for those alone who are signed in.
    ...(person ? organisation.headsFor(person) : { seq: {}, scopes: {} }),
  })

  return {
    begin(wire) {
      const conversation = { ...wire, id: randomUUID(), isWelcome: false, follows: new Map<string, number>() }
      all.set(conversation.id, conversation)
      return conversation
    },
    end(conversation) {
      if (!all.delete(conversation.id)) return
      for (const scope of conversation.follows.keys()) tellPresence(scope)
    },
    named(id, person) {
      const conversation = all.get(id ?? '')
      return conversation?.person === person ? conversation : undefined
    },
    welcome,
    greet(conversation, greeting) {
      const reason = refusalOf(conversation, greeting, speaks())
      if (reason) return { type: 'refused', reason, sentence: SENTENCES[reason] }
      conversation.isWelcome = true
      return welcome(conversation.person)
    },
    follow(conversation, { scope, after }) {
      if (!conversation.person || !sees(conversation.person, scope)) return
      const isNew = !conversation.follows.has(scope)
      conversation.follows.set(scope, after)
      const steps = organisation.stepsAfter(scope, after)
      if (!steps) conversation.send({ type: 'gap', scope, head: organisation.headOf(scope) })
      for (const step of steps ?? []) conversation.send({ type: 'step', ...step })
      if (isNew) tellPresence(scope)
    },
    unfollow(conversation, scope) {
      if (conversation.follows.delete(scope)) tellPresence(scope)
    },
    namesIn,
    tellAll,
    tell(person, frame) {
      for (const each of all.values()) if (each.isWelcome && each.person === person) each.send(frame)
    },
    async publish(step, person) {
      const { stepId, traceparent } = step
      const answer = await organisation.publish(step, person)
      if (answersToLose > 0) {
        answersToLose -= 1
        return undefined
      }
      const traceId = traceparent.split('-')[1]
      const said = { stepId, ...answer, ...(traceId !== undefined && { traceId }) }
      return 'seq' in said ? { type: 'ack', ...said } : { type: 'refused', ...said }
    },
    loseAnswers: (count) => void (answersToLose = count),
    cutAll() {
      for (const conversation of all.values()) conversation.cut()
    },
  }
}

function refusalOf(
  { person }: Conversation,
  { protocol, generation, folderFormat }: Greeting,
  speaks: SpokenVersions,
): keyof typeof SENTENCES | undefined {
  if (protocol !== PROTOCOL_VERSION) return 'protocol'
  if (generation !== speaks.generation) return 'core'
  if (folderFormat !== speaks.folderFormat) return 'format'
  return person ? undefined : 'auth'
}
