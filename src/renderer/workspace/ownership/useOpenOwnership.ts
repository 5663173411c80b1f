import { useMemo } from 'react'

import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { chosenFor } from '../overScope/chosenSolutions.ts'
import { rowsElsewhere } from './keptElsewhere.ts'
import {
  useWorkspaceOwnership,
  type WorkspaceOwnership,
  type WorkspaceOwnershipInput,
} from './useWorkspaceOwnership.ts'

/** What the boards of the open scope say of elements that others share with it. */
export function useOpenOwnership(
  path: string,
  { model }: Pick<ModelSession, 'model'>,
  given: Pick<WorkspaceOwnershipInput, 'library' | 'scopeLabel' | 'showOnTechnology'>,
): WorkspaceOwnership {
  const { repositories } = useShell()
  const { moves, services, todayDay, tree } = useParts()
  const { index } = tree
  const { s } = services
  const { elements } = model
  const rowsThrough = useMemo(() => rowsElsewhere(index, path, elements), [index, path, elements])
  const chosen = useMemo(() => chosenFor(index, path), [index, path])
  return useWorkspaceOwnership({
    scope: path,
    model,
    index,
    indexAnswered: tree.answered > 0,
    scopes: repositories.scopes,
    today: todayDay,
    s,
    rowsThrough,
    chosen,
    ...given,
    onOpenScope: (scope, at) => moves.go({ ...at, scope }),
  })
}
