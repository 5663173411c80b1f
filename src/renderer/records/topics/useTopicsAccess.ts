import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useSameRecord } from '#renderer/shell/places/useSameRecord.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useScopeNames } from '../scopeFields/useScopeNames.ts'
import { type TopicsAccess, topicsAccess } from './topicsAccess.ts'

/** The topics as they were last listed, made anew whenever that or the index changes. */
export function useTopicsAccess(): TopicsAccess {
  const { t } = useStrings()
  const nameOfScope = useScopeNames()
  const { repositories } = useShell()
  const { organisation, services, todayDay: today, tree, writable, writes } = useParts()
  const given = useSameRecord({
    tree: organisation.tree,
    index: tree.index,
    repositories,
    today,
    writable,
    nameOfScope,
    treeChanged: writes.treeChanged,
    notify: services.toasts.notify,
    failed: services.failed,
    t,
  })
  return useMemo(() => topicsAccess(given), [given])
}
