import { DecisionsPage } from '#renderer/lazyParts.ts'

import { useAnalysisActions } from '../actions/useAnalysisActions.ts'
import { useWorkspace } from '../workspaceParts.ts'

/** The decisions of the open scope, and of those above it. */
export function DecisionsHost() {
  const { pages } = useWorkspace()
  const { onDecisionsChange } = useAnalysisActions()
  return <DecisionsPage onChange={onDecisionsChange} onOpenElement={pages.openDocumentation} />
}
