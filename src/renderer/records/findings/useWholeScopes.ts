import { useEffect, useState } from 'react'

import { isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import type { IndexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { readScopes, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** More would keep a disk or a server busy for longer than anybody waits. */
const MOST_READ = 100

/**
 * The scopes of a home with all that the index leaves out, each read again once it has changed. Nothing until they are
 * read; those that would not read whole are left out, and all where they are too many. Without a home none is read.
 */
export function useWholeScopes(home: string | undefined): readonly ScopeSnapshot[] | undefined {
  const { scopes } = useShell().repositories
  const { answered, models } = useParts().tree
  const isListed = answered > 0
  const [known] = useState(() => new WeakMap<IndexedModel, ScopeSnapshot>())
  const [held, hold] = useState<{ readonly home: string; readonly whole: readonly ScopeSnapshot[] }>()

  useEffect(() => {
    if (home === undefined || !isListed) return undefined
    let isWanted = true
    const within = models.filter(({ path }) => isWithinScope(path, home))
    const changed = within.length > MOST_READ ? [] : within.filter(({ model }) => !known.has(model))
    const paths = changed.map(({ path }) => path)
    void readScopes(scopes, paths)
      .catch(() => [])
      .then((read) => {
        for (const [at, { model }] of changed.entries()) {
          const scope = read[at]
          if (scope && !scope.unreadable?.length) known.set(model, scope)
        }
        if (isWanted) hold({ home, whole: within.flatMap(({ model }) => known.get(model) ?? []) })
      })
    return () => {
      isWanted = false
    }
  }, [home, isListed, models, scopes, known])

  return held?.home === home ? held?.whole : undefined
}
