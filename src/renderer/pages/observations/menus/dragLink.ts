import { linkCause, linkRefusal } from '#renderer/model/analysis/causeLinks.ts'
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import { addressCause } from '#renderer/model/analysis/solutions.ts'

import { type ChangeWork, withRecord } from '../commitWork.ts'
import type { AnalysisRead } from '../readers/readerContext.ts'
import { resolveSelected } from '../readers/selectedRecord.ts'

/** Links the records that somebody drew a line between; nothing where no link can be, or one is there already. */
export function dragLink(from: string, to: string, { work, below }: AnalysisRead): ChangeWork | undefined {
  const [source, target] = [from, to].map((key) => resolveSelected(key, work, below))
  if (!source || !target || source.scope !== undefined || target.scope !== undefined) return undefined

  const { id } = source.record
  const strength = 'normal'
  if (target.kind === 'cause' && (source.kind === 'observation' || source.kind === 'cause')) {
    const { record } = target
    if (record.explains.some((link) => link.id === id) || linkRefusal(work.causes, record.id, { id })) {
      return undefined
    }
    return withRecord('causes', record.id, (list) => linkCause(list, record.id, { id, strength }))
  }
  if (target.kind === 'solution' && source.kind === 'cause' && isRootCause(source.record)) {
    const { record } = target
    if (record.addresses.some((address) => address.id === id)) return undefined
    return withRecord('solutions', record.id, (list) => addressCause(list, record.id, { id, strength }))
  }
  return undefined
}
