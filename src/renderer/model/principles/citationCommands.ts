import type { RefusalKey } from '../commands/command.ts'
import { plainFamily } from '../commands/plainFamily.ts'
import type { Citation } from '../kinds/citation.ts'
import { RECORD_LISTS } from '../kinds/recordLists.ts'
import { type Model, recordsIn } from '../kinds/workingModel.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import { isCiting, stancesOf } from './citable.ts'

/** Why a record of the model may not say this of a principle, whatever the principle. */
function citationShapeRefusal(
  model: Model,
  { about, stance, reason = '' }: Citation,
): 'notCitable' | 'unknownRecord' | 'reasonMissing' | undefined {
  if (!isPlainRecord(about) || !isCiting(about.kind)) return 'notCitable'
  if (!stancesOf(about.kind).includes(stance)) return 'notCitable'
  if (!recordsIn(model, RECORD_LISTS[about.kind]).by.has(about.id)) return 'unknownRecord'
  return stance === 'deviates' && reason.trim() === '' ? 'reasonMissing' : undefined
}

export const CITATION_COMMANDS = plainFamily('citations', {
  fields: { about: true, principle: true, aspect: true, stance: true, reason: true, on: true },
  refuses({ model, next }): RefusalKey | undefined {
    const refusal = citationShapeRefusal(model, next)
    return refusal && `command.${refusal}`
  },
})
