import { useEffect, useMemo, useState } from 'react'

import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useAnswer } from '#renderer/shell/places/useAnswer.ts'
import { snapshotsTaken } from '#renderer/shell/sources/snapshotsTaken.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** Whether the history holds anything of the organisation yet; nothing while nobody can tell. */
export function useHistoryStarted(): boolean | undefined {
  const { tree } = useParts().organisation
  const { history } = useShell().repositories
  const [latest, setLatest] = useState({})
  useEffect(() => snapshotsTaken.add(() => setLatest({})), [])
  const read = useMemo(() => {
    const scopes = flattenScopes(tree).flatMap(({ id }) => (id === undefined ? [] : [id]))
    return async () => scopes.length > 0 && (await history.entries({ scopes, limit: 1 })).entries.length > 0
    // oxlint-disable-next-line react/exhaustive-deps -- to read it again
  }, [history, tree, latest])
  return useAnswer(read).answer
}
