import { useMemo } from 'react'

import { scopeNameIn } from '#renderer/records/scopeFields/scopeNameIn.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'

import type { WorkspaceProps } from '../workspaceParts.ts'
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
  const scopeLabel = useMemo(() => scopeNameIn(scopes, s), [scopes, s])
  const { elements } = model
  const rowsThrough = useMemo(
    () =>
      elements
        .filter(({ kind }) => kind === 'platform' || kind === 'platformService')
        .flatMap(({ id }) => index.rowsOf(id).map(({ relation }) => relation)),
    [index, elements],
  )
  return useWorkspaceOwnership({
    scope: project.path,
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
