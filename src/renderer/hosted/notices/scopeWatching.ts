import type { SourceChanges } from '#renderer/shell/sources/providerParts.ts'
import { listeners } from '#shared/listeners.ts'

/** Passes on that scopes were changed elsewhere and are to be read again. */
export interface ScopeWatching {
  readonly changes: SourceChanges
  changedScope(scope: string): void
  /** Told once for all changes of one turn. While the connection is down it waits, for nothing could be read. */
  treeChanged(): void
  connection(isUp: boolean): void
}

export function scopeWatching(): ScopeWatching {
  const scopeChanged = listeners<string>()
  const treeMoved = listeners()
  let isUp = true
  let isOwed = false
  let isTelling = false

  function treeChanged() {
    isOwed = true
    if (!isUp || isTelling) return
    isTelling = true
    setTimeout(() => {
      isTelling = false
      if (!isUp) return
      isOwed = false
      treeMoved.tell()
    })
  }

  return {
    changes: (address, changed, wholeTree = false) =>
      wholeTree ? treeMoved.add(changed) : scopeChanged.add((scope) => scope === address && changed()),
    changedScope(scope) {
      scopeChanged.tell(scope)
      treeChanged()
    },
    treeChanged,
    connection(now) {
      isUp = now
      // Nobody could tell what was changed meanwhile, and whoever wanted to read did not.
      if (!isUp) isOwed = true
      if (isUp && isOwed) treeChanged()
    },
  }
}
