import { OperatingModelPage } from '#renderer/lazyParts.ts'

import { undoStep } from '../actions/undoStep.ts'
import { useWorkspace } from '../workspaceParts.ts'

/** The operating model, as it holds for the open scope. */
export function OperatingHost() {
  const { readOnly, session } = useWorkspace()
  return <OperatingModelPage readOnly={readOnly} undoStep={() => undoStep(session)} />
}
