import { useCallback, useMemo, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { ScopeChange, Written } from '#renderer/model/repositories/writeInScope.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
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
  const { organisation, props, services, todayDay: today, tree: indexed, writable, writes } = useParts()
  const { tree } = organisation
  const { index } = indexed
  const { makeId } = props
  const { failed, toasts } = services
  const { notify } = toasts
  const { treeChanged } = writes
  const writeIn = useInTurn(useWriteIn({ scopes: repositories.scopes, writable, onTreeChanged: treeChanged }))
  return useMemo(
    () =>
      blocksAccess({
        tree,
        index,
        repositories,
        today,
        writable,
        writeIn,
        nameOfScope,
        treeChanged,
        makeId,
        notify,
        failed,
        t,
      }),
    [
      tree,
      index,
      repositories,
      today,
      writable,
      writeIn,
      nameOfScope,
      treeChanged,
      makeId,
      notify,
      failed,
      t,
    ],
  )
}

type Write = (path: string, change: ScopeChange) => Promise<Written>

/** One write after another: quick presses on one grid would outrun each other, and the last could give up. */
function useInTurn(write: Write): Write {
  const [inTurn] = useState(oneByOne)
  return useCallback((path, change) => inTurn(() => write(path, change)), [inTurn, write])
}
