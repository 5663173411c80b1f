import type { BroughtIn, OpenedWorkingFile, ReadLanded } from '#renderer/model/repositories/interchange.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { inPart } from '#renderer/shell/workingFiles/landWorkingFile.ts'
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

/** Lands a file over the open scope; answers nothing where that may not be. */
export async function landOverScope(
  landing: ScopeLanding,
  opened: OpenedWorkingFile,
): Promise<BroughtIn | undefined> {
  const { session, adoptWorkingSet, readScopes, onPutBack, onNothingToDraw, notify, s } = landing
  const { top, rest } = opened
  const showHome = adoptWorkingSet && top.model.diagrams.length === 0 ? onNothingToDraw : undefined

  const subject = s('history.beforeReplace')
  if (adoptWorkingSet && onPutBack) {
    const brought = await adoptWorkingSet(opened, { putBack: { subject } })
    ;(showHome ?? onPutBack)()
    return brought
  }
  if (!session.mayChange()) return undefined
  if (rest.length > 0 && !adoptWorkingSet) {
    notify(s('shell.workingSetNotHere'), 'error')
    return undefined
  }

  const { brought = { setAside: [] }, partly } = await inPart(async () =>
    adoptWorkingSet?.(opened, { before: subject }),
  )
  const [landed] = (adoptWorkingSet && (await readScopes?.([top.path]).catch(() => undefined))) ?? []
  session.adopt(landed ?? top, false)
  showHome?.()
  if (partly) throw partly
  return brought
}
