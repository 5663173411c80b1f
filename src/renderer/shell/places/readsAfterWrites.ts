/*
 * Wraps a scopes repository so that a read of a scope waits for the writes of it begun through the
 * wrapper. Both sides meet in one record per scope, which counts the writes begun and holds the
 * answers still open. Members other than the two wrapped ones go straight to the repository.
 */
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'

interface ScopeWrites {
  begun: number
  readonly underway: Set<Promise<unknown>>
}

/** The scopes repository under which no reading of a scope overtakes a write that this page has begun. */
export function readsAfterWrites(scopes: ScopeRepository): ScopeRepository {
  const writes = new Map<string, ScopeWrites>()
  const writesOf = (scope: string): ScopeWrites => {
    const known = writes.get(scope) ?? { begun: 0, underway: new Set() }
    writes.set(scope, known)
    return known
  }

  const apply: ScopeRepository['apply'] = (work, ...more) => {
    const answer = scopes.apply(work, ...more)
    for (const scope of new Set(work.map((each) => each.scope))) {
      const { underway } = writesOf(scope)
      writesOf(scope).begun += 1
      underway.add(answer)
      const settled = () => void underway.delete(answer)
      // Removing the answer on refusal too keeps a failed write from blocking reads for ever, and
      // handles the rejection of this side chain; the caller still receives the refusal through
      // the returned promise.
      answer.then(settled, settled)
    }
    return answer
  }

  const state: ScopeRepository['state'] = async (scope) => {
    const known = writesOf(scope)
    for (;;) {
      while (known.underway.size > 0) await Promise.allSettled(known.underway)
      const { begun } = known
      const read = await scopes.state(scope)
      // A write can begin and settle during the read, leaving the set empty again. The count, say
      // 1 before and 2 after, gives it away, and the read is repeated.
      if (known.begun === begun && known.underway.size === 0) return read
    }
  }

  return new Proxy(scopes, {
    get(target, member) {
      if (member === 'apply') return apply
      if (member === 'state') return state
      const value: unknown = Reflect.get(target, member)
      return typeof value === 'function' ? (value.bind(target) as unknown) : value
    },
  })
}
