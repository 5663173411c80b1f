/*
 * Binds the history to the organisation's tree, by which paths become scope ids; a path that the
 * tree lacks yields no id and so an empty listing.
 */
import { useMemo } from 'react'

import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { recordChanges, type RecordChangesAccess } from './recordChanges.ts'

/** Tells what happened to records, in every scope of the organisation. */
export function useRecordChanges(): RecordChangesAccess {
  const { history } = useShell().repositories
  const { organisation, services } = useParts()
  const { tree } = organisation
  const { s } = services
  // Kept the same between renders, as callers build their own callbacks on it.
  return useMemo(() => recordChanges(history, (path) => scopeAt(tree, path)?.id, s), [history, tree, s])
}
