import type { OpenedWorkingFile, ReadLanded } from '#renderer/model/repositories/interchange.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { inPart } from '#renderer/shell/workingFiles/landWorkingFile.ts'
import { putBackSaid } from '#renderer/shell/workingFiles/putBackSaid.ts'
import type { AdoptScopes, Telling } from '#renderer/shell/workingFiles/workingFileSeams.ts'

export interface ScopeLanding extends Telling {
  readonly session: ModelSession
  /** Lands a file in the tree. Without it only the open scope can be replaced. */
  readonly adoptWorkingSet?: AdoptScopes | undefined
  readonly readScopes?: ReadLanded | undefined
  /** The open scope did not read, and a file may put it right. */
  readonly onPutBack?: (() => void) | undefined
  /** Shows the scope's home, where there is no board to show. */
  readonly onNothingToDraw?: (() => void) | undefined
}

/** Lands a file over the open scope; answers false where that may not be. */
export async function landOverScope(landing: ScopeLanding, opened: OpenedWorkingFile): Promise<boolean> {
  const { session, adoptWorkingSet, readScopes, onPutBack, onNothingToDraw, notify, s } = landing
  const { top, rest } = opened
  const showHome = adoptWorkingSet && top.model.diagrams.length === 0 ? onNothingToDraw : undefined

  const subject = s('history.beforeReplace')
  if (adoptWorkingSet && onPutBack) {
    const { setAside } = await adoptWorkingSet(opened, { putBack: { subject } })
    const said = putBackSaid(setAside, s)
    if (said) notify(said, 'info')
    ;(showHome ?? onPutBack)()
    return true
  }
  if (!session.mayChange()) return false
  if (rest.length > 0 && !adoptWorkingSet) {
    notify(s('shell.workingSetNotHere'), 'error')
    return false
  }

  const partly = adoptWorkingSet && (await inPart(() => adoptWorkingSet(opened, { before: subject })))
  const [landed] = (adoptWorkingSet && (await readScopes?.([top.path]).catch(() => undefined))) ?? []
  session.adopt(landed ?? top, false)
  showHome?.()
  if (partly) throw partly
  return true
}
