import { UnitDeletionParts } from '#renderer/lazyParts.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import type { WritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import type { ScopeGestures } from '../actions/useGestures.ts'
import { UnitSectionHost } from './UnitSectionHost.tsx'
import {
  useWorkspaceOwnership,
  type WorkspaceOwnership,
  type WorkspaceOwnershipInput,
} from './useWorkspaceOwnership.ts'

type OpenOwnershipGiven = Pick<WorkspaceOwnershipInput, 'library' | 'showOnTechnology'> &
  Pick<WritesAcross, 'landInScopes'> & { readonly gestures: Pick<ScopeGestures, 'choose' | 'offers'> }

/** What the boards of the open scope say of elements that others share with it. */
export function useOpenOwnership(
  path: string,
  { model, dispatch }: Pick<ModelSession, 'dispatch' | 'model'>,
  { gestures, landInScopes, ...given }: OpenOwnershipGiven,
): WorkspaceOwnership {
  const { repositories } = useShell()
  const { moves, organisation, services, todayDay, tree } = useParts()
  const { index } = tree
  const { s, toasts } = services
  return useWorkspaceOwnership({
    scope: path,
    model,
    index,
    scopes: repositories.scopes,
    tree: organisation.tree,
    today: todayDay,
    s,
    nameOfScope: useScopeNames(),
    ...given,
    gestures: { offered: (id) => gestures.offers(id).length > 0, choose: gestures.choose },
    unitSection: (element, { readOnly }) => <UnitSectionHost element={element} readOnly={readOnly} />,
    deleting: {
      Parts: UnitDeletionParts,
      dispatch,
      land: landInScopes,
      onRefused: (text) => toasts.notify(text, 'error'),
    },
    onOpenScope: (scope, at) => moves.go({ ...at, scope }),
    onDefine: (id) => void dispatch({ type: 'element.update', id, patch: { ref: undefined } }),
    onTakeOver: (definition) => void dispatch({ type: 'element.link', ...definition }),
  })
}
