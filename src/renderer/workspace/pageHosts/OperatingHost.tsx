import { OperatingModelPage } from '#renderer/lazyParts.ts'
import type { MovesInScope } from '#renderer/model/repositories/landPeopleMoves.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { refusalWords } from '#renderer/shell/writing/refusalWords.ts'

import { undoStep } from '../actions/undoStep.ts'
import { useWorkspace } from '../workspaceParts.ts'

/** The operating model, as it holds for the open scope. */
export function OperatingHost() {
  const { landMoves, readOnly, scopeLabel, session } = useWorkspace()
  const { failed, s, toasts } = useParts().services

  async function writeIn(scope: string, change: MovesInScope) {
    try {
      const refused = refusalWords(await landMoves(new Map([[scope, change]])), { s, scopeLabel })
      if (refused !== undefined) toasts.notify(refused, 'error')
    } catch (cause) {
      failed('operating.write', cause, 'common.pick.notWritten')
    }
  }
  return (
    <OperatingModelPage
      readOnly={readOnly}
      undoStep={() => undoStep(session)}
      landMoves={landMoves}
      writeIn={(scope, change) => void writeIn(scope, change)}
    />
  )
}
