import { useEffect, useState } from 'react'

import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** Whether the history holds anything of the organisation yet; nothing while nobody can tell. */
export function useHistoryStarted(available: boolean): boolean | undefined {
  const { tree } = useParts().organisation
  const { history } = useShell().repositories
  const [answer, setAnswer] = useState<{ readonly of: ScopeSummary; readonly started: boolean }>()

  useEffect(() => {
    if (!available) return undefined
    let isWanted = true
    const scopes = flattenScopes(tree).flatMap(({ id }) => (id === undefined ? [] : [id]))
    const started = async () =>
      scopes.length > 0 && (await history.entries({ scopes, limit: 1 })).entries.length > 0
    started().then(
      (is) => isWanted && setAnswer({ of: tree, started: is }),
      () => {},
    )
    return () => {
      isWanted = false
    }
  }, [available, history, tree])

  return available && answer?.of === tree ? answer.started : undefined
}
