import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** Leads to the organisation's chart; nothing while it is known to have none. */
export function useOpenChart(): (() => void) | undefined {
  const { moves } = useParts()
  const { model } = useScopeSession()
  const isOrganisationOpen = usePlace().scope === ROOT_SCOPE
  if (isOrganisationOpen && !model.diagrams.some(({ kind }) => kind === 'chart')) return undefined
  return () => moves.go({ scope: ROOT_SCOPE, page: 'chart' })
}
