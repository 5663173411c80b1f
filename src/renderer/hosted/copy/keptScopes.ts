import type { ScopeState } from '#renderer/model/repositories/repositories.ts'
import { applySteps } from '#renderer/model/scopes/scopeSteps.ts'
import type { MovedScope } from '#shared/protocol/frames.ts'

import type { SequencedStep } from '../channel/commandChannel.ts'
import { seqOfRevision } from './seqOfRevision.ts'
import type { Mark, Vouching } from './vouching.ts'

/** So many scopes are named in one question, which has to fit into an address. */
const NAMED_AT_ONCE = 64

interface HeldScope {
  readonly state: ScopeState
  readonly seq: number
  readonly stamp: number
  /** Steps were applied here to what the server had sent. */
  readonly isDerived: boolean
}

/** The scopes that a page has read, moved on with every step that it hears. */
export interface KeptScopes {
  keepState(state: ScopeState, mark: Mark): void
  /** The server has said that the scope still stands at this revision. */
  vouch(scope: string, revision: string, mark: Mark): void
  /** Nothing where the server has to be asked. */
  state(scope: string): ScopeState | undefined
  /** As the server sent it at this revision, whoever vouches for it. */
  stateHeld(scope: string, revision: string): ScopeState | undefined
  /** Names what the server need not send again. */
  holding(): string
  addressOf(scope: string): string | undefined
  /** A step of the scope has been heard of; what is older is no longer taken. */
  heard(scope: string, seq: number): void
  heardOf(scope: string): number
  gone(scope: string): void
  /** The scope at this address has to be asked for again, at the least at this step. */
  leftBehind(address: string, seq?: number): void
  /** The scope and all below it are no longer where they were. */
  movedFrom(scope: string): void
  /** Any step of a scope that the page follows. */
  stepped(step: SequencedStep): void
}

export function keptScopes(vouches: Vouching) {
  /** The one read last stands last. */
  const held = new Map<string, HeldScope>()
  const idAt = new Map<string, string>()
  const latest = new Map<string, number>()
  let welcomed: Readonly<Record<string, number>> = {}

  const heardOf = (scope: string) => latest.get(scope) ?? 0

  function heard(scope: string, seq: number) {
    if (seq > heardOf(scope)) latest.set(scope, seq)
  }

  /** An answer from before the connection is good too, where the greeting names the same step. */
  function stampFor(scope: string, seq: number, mark: Mark): number {
    const isAsGreeted = Object.hasOwn(welcomed, scope) && welcomed[scope] === seq
    return isAsGreeted ? vouches.stamp(vouches.mark()) : vouches.stamp(mark)
  }

  function gone(scope: string) {
    const address = held.get(scope)?.state.address
    if (address !== undefined && idAt.get(address) === scope) idAt.delete(address)
    held.delete(scope)
  }

  const sent = (scope: string, revision: string) => {
    const known = held.get(scope)
    return known && !known.isDerived && known.state.revision === revision ? known : undefined
  }

  const kept: KeptScopes = {
    keepState(state, mark) {
      const { id, address, revision } = state
      const seq = seqOfRevision(revision)
      if (seq === undefined || seq < heardOf(id)) return
      gone(id)
      held.set(id, { state, seq, stamp: stampFor(id, seq, mark), isDerived: false })
      idAt.set(address, id)
      heard(id, seq)
    },
    vouch(scope, revision, mark) {
      const known = sent(scope, revision)
      if (known) held.set(scope, { ...known, stamp: stampFor(scope, known.seq, mark) })
    },
    state(scope) {
      const known = held.get(scope)
      return known && vouches.isVouched(known.stamp) && known.seq >= heardOf(scope) ? known.state : undefined
    },
    stateHeld: (scope, revision) => sent(scope, revision)?.state,
    holding: () =>
      [...held]
        .filter(([, { isDerived }]) => !isDerived)
        .slice(-NAMED_AT_ONCE)
        .map(([id, { seq }]) => `${id}.${seq}`)
        .join(','),
    addressOf: (scope) => held.get(scope)?.state.address,
    heard,
    heardOf,
    gone,
    leftBehind(address, seq = 0) {
      const id = idAt.get(address)
      if (id === undefined) return
      heard(id, seq)
      gone(id)
    },
    movedFrom(scope) {
      const from = held.get(scope)?.state.address
      if (from === undefined) return
      for (const [id, { state }] of held)
        if (state.address === from || state.address.startsWith(`${from}/`)) gone(id)
    },
    stepped(step) {
      const id = idAt.get(step.scope) ?? ''
      const known = held.get(id)
      if (!known) return
      heard(id, step.seq)
      const state = known.seq === step.seq - 1 ? steppedOn(known.state, step) : undefined
      if (state) held.set(id, { ...known, state, seq: step.seq, isDerived: true })
    },
  }

  return {
    ...kept,
    /** Scopes that were changed somewhere. */
    scopesMoved(scopes: readonly MovedScope[]) {
      for (const { id, seq, address, removed } of scopes) {
        const before = held.get(id)?.state.address ?? address
        if (removed || before !== address) gone(id)
        if (!removed) heard(id, seq)
      }
    },
    /** A new connection, whose greeting names the newest step of each scope. */
    scopesWelcomed(scopes: Readonly<Record<string, number>>) {
      welcomed = scopes
      const stamp = vouches.stamp(vouches.mark())
      for (const [id, seq] of Object.entries(scopes)) {
        heard(id, seq)
        const known = held.get(id)
        if (known?.seq === seq && !known.isDerived) held.set(id, { ...known, stamp })
      }
    },
    wipeScopes() {
      for (const all of [held, idAt, latest]) all.clear()
      welcomed = {}
    },
  }
}

/** Nothing where the step does not apply here: the scope is then read again. */
function steppedOn(
  { id, address, revision: _, updatedAt: _before, ...content }: ScopeState,
  { seq, stepId, command, at }: SequencedStep,
): ScopeState | undefined {
  try {
    const applied = applySteps(content, [{ stepId, command, at }])
    if (!applied.ok) return undefined
    return { ...applied.content, id, address, revision: String(seq), updatedAt: new Date(at).toISOString() }
  } catch {
    return undefined
  }
}
