import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { AgentRefusal } from '#shared/agentTools/agentAnswer.ts'

import { wrong } from './wrong.ts'

type Asked<Last extends string> = { readonly [Day in 'from' | Last]?: string | null | undefined }
type Dated<Last extends string> = { readonly [Day in 'from' | Last]?: string | undefined }

/** The first and the last day that a call says of a record, new or held. Null and the empty text leave an end open. */
export function daysPatch<Last extends string = 'until'>(
  args: Asked<NoInfer<Last>>,
  held: Dated<NoInfer<Last>> = {},
  last = 'until' as Last,
): Dated<Last> | AgentRefusal {
  const said = (['from', last] as const).filter((field) => args[field] !== undefined)
  const bad = said.find((field) => args[field] && !isDay(args[field]))
  if (bad) return wrong(`"${bad}" must be yyyy-mm-dd`)
  const patch = Object.fromEntries(said.map((field) => [field, args[field] || undefined])) as Dated<Last>
  const { from, [last]: end } = { ...held, ...patch }
  return said.length > 0 && from && end && end < from ? wrong(`"${last}" must not be before "from"`) : patch
}
