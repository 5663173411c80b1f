import { commandFromWire, commandToWire } from '#renderer/model/allCommands/wireCommand.ts'
import { type Command, NOTHING } from '#renderer/model/commands/command.ts'
import { isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import { nodesOf } from '#renderer/model/repositories/readScopes.ts'
import type {
  Refused,
  Repositories,
  ScopeRepository,
  ScopeState,
  ScopeTree,
} from '#renderer/model/repositories/repositories.ts'
import { isRefused, type ScopeWork, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { afterMove } from '#renderer/model/scopes/carryAddresses.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import type { TransactionalStore } from '#renderer/storage/transactions/transactionalStore.ts'
import { listeners } from '#shared/listeners.ts'
import { oneByOne } from '#shared/oneByOne.ts'
import type { HostedPerson, PublishFrame, ScopeFrame, WireStep } from '#shared/protocol/frames.ts'

import { mayMovePeople } from './mayMovePeople.ts'
import { mayWriteComments } from './mayWriteComments.ts'
import { mayChange, mayMake, sees, treeFor } from './practiceScopes.ts'
import { competingWith, NO_STEPS, type StepLog, stepsAfter, withStep, writtenWhole } from './stepLogs.ts'

/** The scopes that a server keeps. Every change passes through here, one after the other, and gets its number. */
export interface Organisation {
  /** All but the scopes, which only change as `scopesFor` somebody. */
  readonly repositories: Omit<Repositories, 'scopes'>
  /** A scope's revision is the number of its newest step. */
  scopesFor(person: HostedPerson): ScopeRepository
  publish(step: PublishFrame, person: HostedPerson): Promise<Published>
  /** The number of the newest step of each scope that this person sees, by path and by id. */
  headsFor(person: HostedPerson): {
    readonly seq: Record<string, number>
    readonly scopes: Record<string, number>
  }
  headOf(address: string): number
  /** Of a scope, by its id. */
  addressOf(scope: string): string | undefined
  stepsAfter(address: string, after: number): readonly WireStep[] | undefined
  /** The numbers stay, but nobody can be told the steps any more. */
  loseLog(): void
  onStep(listener: (step: WireStep) => void): () => void
  onMoved(listener: (moved: ScopeFrame) => void): () => void
}

type Published =
  | { readonly seq: number }
  | { readonly refused: string; readonly competing?: readonly WireStep[] }

/** What is kept beside the scopes. */
interface Order {
  readonly logs: ReadonlyMap<string, StepLog>
  /** The number that each step got, for whoever did not hear it. */
  readonly numbers: ReadonlyMap<string, number>
}

const ORDER_KEY = 'order'

export async function openOrganisation(store: TransactionalStore): Promise<Organisation> {
  const { scopes: kept, ...repositories } = memoryRepositories(store, 'this server')
  const [stepped, movedScopes] = [listeners<WireStep>(), listeners<ScopeFrame>()]
  const held = (await store.transaction(['meta'], 'read', (tx) => tx.get('meta', ORDER_KEY))) as
    | Order
    | undefined
  const logs = new Map(held?.logs)
  const numbers = new Map(held?.numbers)

  let tree = await kept.tree()
  let { revision: indexRevision } = await repositories.index.read()
  let places = placesIn(tree)

  const inTurn = oneByOne()

  const addressOf = (scope: string) => [...places].find(([, id]) => id === scope)?.[0]
  /** Refuses to change any of these addresses where this person may only read. */
  const readOnlyAt = (person: HostedPerson, addresses: readonly (string | undefined)[]) =>
    addresses.every((address) => address === undefined || mayChange(person, address))
      ? undefined
      : { refused: 'shell.scopeReadOnly' }

  const logOf = (scope: string) => logs.get(scope) ?? NO_STEPS
  const revisionOf = (scope: string) => String(logOf(scope).seq)
  const logAt = (address: string) => logOf(places.get(address) ?? '')

  /** Numbers what a change has done, keeps that, and tells everybody. */
  async function tell(steps: readonly Omit<WireStep, 'seq'>[]) {
    const [before, from] = [{ tree, places }, indexRevision]
    const index = (await repositories.index.since(from))!
    tree = await kept.tree()
    places = placesIn(tree)
    indexRevision = index.revision

    const numbered = steps.map((step) => {
      const scope = places.get(step.scope)!
      const log = withStep(logOf(scope), step)
      logs.set(scope, log)
      numbers.set(step.stepId, log.seq)
      return { ...step, seq: log.seq }
    })
    const touched = new Set(steps.map((step) => places.get(step.scope)!))
    const stoodBefore = new Set(before.places.values())
    for (const { id } of index.changed) {
      if (stoodBefore.has(id) && !touched.has(id)) logs.set(id, writtenWhole(logOf(id)))
      touched.add(id)
    }
    const moved = [...places].filter(([, id]) => touched.has(id))
    const gone = [...before.places].filter(([, id]) => index.removed.includes(id))
    const placed = ([address, id]: readonly [string, string]) => ({ id, seq: logOf(id).seq, address })
    const frame: ScopeFrame = {
      type: 'scope',
      scopes: [...moved.map(placed), ...gone.map((each) => ({ ...placed(each), removed: true as const }))],
      ...(tree.revision !== before.tree.revision && { tree: true }),
      index: { from, ...index },
    }
    for (const [, id] of gone) logs.delete(id)

    await store.transaction(['meta'], 'write', async (tx) => tx.put('meta', ORDER_KEY, { logs, numbers }))
    for (const step of numbered) stepped.tell(step)
    movedScopes.tell(frame)
  }

  /** The store has revisions of its own: it is told only whether the one expected is the one that stands. */
  const expecting = (scope: string, expects: string | undefined) =>
    expects === undefined || expects === revisionOf(scope) ? undefined : 'another'

  async function isAllowed(person: HostedPerson, scope: string, commands: readonly Command[]) {
    const address = addressOf(scope)
    if (address === undefined || mayMake(person, address, commands)) return true
    const state = sees(person, address) ? await kept.state(scope) : undefined
    return state !== undefined && mayMovePeople(person, commands, state.model, repositories)
  }

  async function land(work: readonly ScopeWork[], by: HostedPerson) {
    for (const { scope, steps } of work) {
      const commands = steps.map(({ command }) => command)
      const isTheirs = await mayWriteComments(by, commands, {
        address: addressOf(scope) ?? '',
        comments: async () => (await kept.state(scope))?.model.comments ?? [],
        people: repositories.people,
      })
      if (!isTheirs) return { refused: 'comments.refused' }
    }
    const answer = await kept.apply(
      work.map(({ scope, steps, expects }) => {
        const other = expecting(scope, expects)
        return { scope, steps, ...(other !== undefined && { expects: other }) }
      }),
    )
    if (isRefused(answer)) return answer

    const addresses = new Map([...places].map(([address, id]) => [id, address]))
    const fresh = work.flatMap(({ scope, steps }) =>
      steps
        .filter(({ stepId }) => !numbers.has(stepId))
        .map((step) => wireStepOf(addresses.get(scope)!, step, by)),
    )
    if (fresh.length > 0) await tell(fresh)
    return { revisions: work.map(({ scope }) => revisionOf(scope)) }
  }

  async function changed<Answer extends object>(change: Promise<Answer | Refused>) {
    const answer = await change
    if (!isRefused(answer)) await tell([])
    return answer
  }

  const numberedState = (state: ScopeState | undefined) =>
    state && { ...state, revision: revisionOf(state.id) }

  return {
    repositories,
    scopesFor: (person) => ({
      id: kept.id,
      tree: () => inTurn(async () => treeFor(person, await kept.tree())),
      state: (scope) =>
        inTurn(async () => {
          const state = numberedState(await kept.state(scope))
          return state && sees(person, state.address) ? state : undefined
        }),
      apply: (work) =>
        inTurn(async () => {
          for (const { scope, steps } of work) {
            const commands = steps.map(({ command }) => command)
            if (!(await isAllowed(person, scope, commands))) return { refused: 'shell.scopeReadOnly' }
          }
          return land(work, person)
        }),
      create: (address, scope) =>
        inTurn(async () => {
          const refused = readOnlyAt(person, [address])
          if (refused) return refused
          const answer = await changed(kept.create(address, scope))
          return isRefused(answer) ? answer : { id: answer.id, revision: revisionOf(answer.id) }
        }),
      move: (scope, to, expects) =>
        inTurn(async () => {
          const from = addressOf(scope)
          if (from === undefined) return { refused: 'shell.scopeGone', scope }
          const refused = readOnlyAt(person, [from, to])
          if (refused) return refused
          const answer = await kept.move(scope, to, expecting(scope, expects))
          if (isRefused(answer)) return answer
          // Each gets a step that changes nothing, so that what was made before the move still goes out after it.
          const moving = [...places.keys()].filter((address) => isWithinScope(address, from))
          await tell(
            moving.map((address) => wireStepOf(afterMove(from, to)(address), stepOf(NOTHING), person)),
          )
          return { revision: revisionOf(scope) }
        }),
      remove: (scope, expects, options) =>
        inTurn(
          async () =>
            readOnlyAt(person, [addressOf(scope)]) ??
            changed(kept.remove(scope, expecting(scope, expects), options)),
        ),
    }),
    publish: (step, person) =>
      inTurn(async () => {
        const { stepId, base, at } = step
        const known = numbers.get(stepId)
        if (known !== undefined) return { seq: known }
        const scope = places.get(step.scope)
        if (scope === undefined) return { refused: 'shell.scopeGone' }

        const command = commandFromWire(step.command as Command)
        if (!(await isAllowed(person, scope, [command]))) return { refused: 'agent.readOnly' }
        const competing = competingWith(logOf(scope), { base, command, by: person.subject ?? person.name })
        if (competing) return { refused: 'command.overlap', competing }
        const answer = await land([{ scope, steps: [{ stepId, command, at }] }], person)
        return isRefused(answer) ? { refused: answer.refused } : { seq: numbers.get(stepId)! }
      }),
    headsFor(person) {
      const seen = [...places].filter(([address]) => sees(person, address))
      return {
        seq: Object.fromEntries(seen.map(([address, id]) => [address, logOf(id).seq])),
        scopes: Object.fromEntries(seen.map(([, id]) => [id, logOf(id).seq])),
      }
    },
    headOf: (address) => logAt(address).seq,
    addressOf,
    stepsAfter: (address, after) => stepsAfter(logAt(address), after),
    loseLog() {
      for (const [scope, { seq }] of logs) logs.set(scope, { seq, steps: [] })
    },
    onStep: stepped.add,
    onMoved: movedScopes.add,
  }
}

const wireStepOf = (scope: string, { stepId, command, at }: Step, by: HostedPerson) => ({
  scope,
  stepId,
  command: commandToWire(command),
  by: by.subject ?? by.name,
  byName: by.name,
  at,
})

/** The ids of the scopes by their addresses. */
const placesIn = ({ root }: ScopeTree) =>
  new Map(nodesOf(root).map(({ id, address }) => [address, id] as const))
