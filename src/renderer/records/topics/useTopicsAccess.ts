import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useScopeNames } from '../scopeFields/useScopeNames.ts'
import { type TopicsAccess, topicsAccess } from './topicsAccess.ts'

/** The topics as they were last listed, made anew whenever that or the index changes. */
export function useTopicsAccess(): TopicsAccess {
  const { t } = useStrings()
  const nameOfScope = useScopeNames()
  const { repositories } = useShell()
  const { organisation, services, todayDay: today, tree: indexed, writable, writes } = useParts()
  const { tree } = organisation
  const { index } = indexed
  const { failed, toasts } = services
  const { notify } = toasts
  const { treeChanged } = writes
  return useMemo(
    () =>
      topicsAccess({
        tree,
        index,
        repositories,
        today,
        writable,
        nameOfScope,
        treeChanged,
        notify,
        failed,
        t,
      }),
    [tree, index, repositories, today, writable, nameOfScope, treeChanged, notify, failed, t],
  )
}
