import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { AgentRefusal } from '#shared/agentTools/agentAnswer.ts'

import { wrong } from './wrong.ts'

interface Asked {
  readonly from?: string | null | undefined
  readonly until?: string | null | undefined
}

interface Dated {
  readonly from?: string | undefined
  readonly until?: string | undefined
}

/** The first and the last day that a call says of a record, new or held. Null and the empty text leave an end open. */
export function daysPatch(args: Asked, held: Dated = {}): Dated | AgentRefusal {
  const said = (['from', 'until'] as const).filter((field) => args[field] !== undefined)
  const bad = said.find((field) => args[field] && !isDay(args[field]))
  if (bad) return wrong(`"${bad}" must be yyyy-mm-dd`)
  const patch: Dated = Object.fromEntries(said.map((field) => [field, args[field] || undefined]))
  const { from, until } = { ...held, ...patch }
  return said.length > 0 && from && until && until < from ? wrong('"until" must not be before "from"') : patch
}
