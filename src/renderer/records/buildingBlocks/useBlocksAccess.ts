import { useCallback, useMemo, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { ScopeChange, Written } from '#renderer/model/repositories/writeInScope.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useSameRecord } from '#renderer/shell/places/useSameRecord.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { useWriteIn } from '#renderer/shell/writing/useWriteIn.ts'
import { oneByOne } from '#shared/oneByOne.ts'

import { useScopeNames } from '../scopeFields/useScopeNames.ts'
import { type BlocksAccess, blocksAccess } from './blocksAccess.ts'

/** The building blocks as they were last listed, made anew whenever that or the index changes. */
export function useBlocksAccess(): BlocksAccess {
  const { t } = useStrings()
  const nameOfScope = useScopeNames()
  const { repositories } = useShell()
  const { organisation, props, services, todayDay: today, tree, writable, writes } = useParts()
  const { treeChanged } = writes
  const given = useSameRecord({
    tree: organisation.tree,
    index: tree.index,
    repositories,
    today,
    writable,
    writeIn: useInTurn(useWriteIn({ scopes: repositories.scopes, writable, onTreeChanged: treeChanged })),
    nameOfScope,
    treeChanged,
    makeId: props.makeId,
    notify: services.toasts.notify,
    failed: services.failed,
    t,
  })
  return useMemo(() => blocksAccess(given), [given])
}

type Write = (path: string, change: ScopeChange) => Promise<Written>

/** One write after another: quick presses on one grid would outrun each other, and the last could give up. */
function useInTurn(write: Write): Write {
  const [inTurn] = useState(oneByOne)
  return useCallback((path, change) => inTurn(() => write(path, change)), [inTurn, write])
}
