import { contentOf } from '#renderer/model/repositories/readScopes.ts'
import { stepOf } from '#renderer/model/repositories/scopeWork.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { SessionSnapshot } from '../modelSession/modelSession.ts'
import type { ScopeWriter } from './scopeWriter.ts'

/**
 * Writes the steps onto whatever stands. Only where they no longer fit is the whole scope stated anew, as this
 * session has it. Answers the revision.
 */
export async function mineOverTheirs(
  writer: ScopeWriter,
  steps: readonly Step[],
  mine: SessionSnapshot,
): Promise<string> {
  try {
    return await writer.write(steps)
  } catch (cause) {
    const isRefusedStep = cause instanceof ShellError && cause.key.startsWith('command.')
    if (!isRefusedStep) throw cause
  }
  const stored = await writer.read()
  const { model, activeDiagramId, logoLibrary, images } = mine
  // A session changes nothing else, so what the stored scope says of itself is the newer.
  const content = contentOf({ ...mine, ...stored, model, activeDiagramId, logoLibrary, images })
  return writer.write([stepOf({ type: 'scope.replace', content })], stored?.revision)
}
