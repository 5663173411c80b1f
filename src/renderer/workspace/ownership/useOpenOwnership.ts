import { useMemo } from 'react'

import { namesOfScopes } from '#renderer/records/scopeFields/namesOfScopes.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'

import type { WorkspaceProps } from '../workspaceParts.ts'
import { rowsElsewhere } from './keptElsewhere.ts'
import {
  useWorkspaceOwnership,
  type WorkspaceOwnership,
  type WorkspaceOwnershipInput,
} from './useWorkspaceOwnership.ts'

/** What the boards of the open scope say of elements that others share with it. */
export function useOpenOwnership(
  { project, source, tree, navigation, shell }: WorkspaceProps,
  { model }: Pick<ModelSession, 'model'>,
  library: WorkspaceOwnershipInput['library'],
): WorkspaceOwnership {
  const { index, scopes } = tree
  const { s, today } = shell
  const scopeLabel = useMemo(() => namesOfScopes(scopes, s), [scopes, s])
  const { elements } = model
  const { path } = project
  const rowsThrough = useMemo(() => rowsElsewhere(index, path, elements), [index, path, elements])
  return useWorkspaceOwnership({
    scope: path,
    model,
    index,
    indexAnswered: tree.indexAnswered,
    scopes: source.repositories.scopes,
    today,
    s,
    scopeLabel,
    rowsThrough,
    library,
    onOpenScope: navigation.onOpenScope,
  })
}
