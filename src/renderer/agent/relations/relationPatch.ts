import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import { isHexColour } from '#renderer/model/elements/hexColour.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { AgentRefusal } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import { wrong } from '../writes/wrong.ts'

type Asked = Omit<CallArguments<'connection.update'>, 'id'> & Pick<CallArguments<'relation.update'>, 'mode'>

const WORDS = ['label', 'protocol', 'technology', 'certainty', 'refines'] as const
const DAYS = ['validFrom', 'validUntil'] as const

/** What the arguments change of a line, new or held. Null and the empty text clear a field. */
export function relationPatch(args: Asked, held: Relation): Patch<Relation> | AgentRefusal {
  const { color, lineStyle, mode, isBidirectional } = args
  if (color && !isHexColour(color)) return wrong('"color" must be a hex colour like #c0392b')
  if (mode && held.type !== 'interacts') return wrong(`"mode" is for interacts; this is ${held.type}`)
  const badDay = DAYS.find((field) => args[field] && !isDay(args[field]))
  if (badDay) return wrong(`${badDay} must be yyyy-mm-dd`)

  const said = [...WORDS, ...DAYS].filter((field) => args[field] !== undefined)
  const patch: Patch<Relation> = {
    ...(color !== undefined && { color: color || undefined }),
    ...(lineStyle !== undefined && {
      lineStyle: lineStyle === 'solid' ? undefined : (lineStyle ?? undefined),
    }),
    ...(mode !== undefined && { mode: mode ?? undefined }),
    ...Object.fromEntries(said.map((field) => [field, args[field] || undefined])),
    ...(typeof isBidirectional === 'boolean' && { isBidirectional }),
  }
  const { validFrom, validUntil } = { ...held, ...patch }
  const saysDay = DAYS.some((field) => args[field] !== undefined)
  return saysDay && validFrom && validUntil && validUntil < validFrom
    ? wrong('validUntil must not be before validFrom')
    : patch
}
