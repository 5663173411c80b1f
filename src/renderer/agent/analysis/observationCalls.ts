import { formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import {
  removeObservation,
  seenAgain,
  setArchived,
  setNoted,
  updateObservation,
} from '#renderer/model/analysis/observations.ts'
import { seenDayProblem } from '#renderer/model/analysis/observationStates.ts'
import { causeList, observationList } from '#renderer/model/kinds/workingModel.ts'

import type { CallArguments, Calls } from '../calls/call.ts'
import { citing } from '../principles/citing.ts'
import { wrong } from '../writes/wrong.ts'
import { removedSaid } from './analysisSaid.ts'
import { changeAnalysis } from './changeAnalysis.ts'
import { mergeAcross, mergeHere } from './mergeCalls.ts'
import { moveObservation } from './moveObservation.ts'
import { aboutArgument, requiredPerson, seenDay, toneArgument } from './observationArguments.ts'
import { onObservation, onStandingObservation } from './onRecord.ts'
import { recordObservation } from './recordObservation.ts'

const updated = onStandingObservation<CallArguments<'observation.update'>>(({ id }, args, view) => {
  const { title, where, by, date, body, impact } = args
  const blank = (['title', 'where'] as const).find((field) => args[field]?.trim() === '')
  if (blank) return wrong(`"${blank}" must not be blank`)
  const isSaid = by !== undefined && by !== null
  const person = isSaid ? requiredPerson(by, view, '"by" must not be blank') : undefined
  if (person && 'refusal' in person) return person
  const about = aboutArgument(args.about, view)
  if ('refusal' in about) return about
  const badDay = typeof date === 'string' ? seenDay(date, view.today) : undefined
  if (badDay) return badDay
  const observations = updateObservation(observationList(view.model), id, {
    ...(title && { title }),
    ...(where && { where }),
    ...person,
    ...about,
    ...(date && { date }),
    ...(typeof body === 'string' && { body }),
    ...(impact && { impact }),
    tone: toneArgument(args),
  })
  return { observations }
})

const seen = onStandingObservation<CallArguments<'observation.seen'>>(
  (held, { date, note }, { model, today }) => {
    const day = date || today
    const badDay = seenDay(day, today)
    if (badDay) return badDay
    if (seenDayProblem(held, day, today)) {
      return wrong(`date ${day} is before it was first seen, on ${held.date}`)
    }
    return { observations: seenAgain(observationList(model), held.id, day, note ?? undefined) }
  },
)

const archived = onStandingObservation<CallArguments<'observation.archive'>>(
  ({ id }, { note, restore }, { model, today }) => {
    const isClosed = restore !== true
    return { observations: setArchived(observationList(model), id, isClosed, today, note ?? undefined) }
  },
)

const noted = onStandingObservation<CallArguments<'observation.note'>>(
  ({ id }, { reason, takeBack }, { model, today }) => {
    const isNoted = takeBack !== true
    return { observations: setNoted(observationList(model), id, isNoted, today, reason ?? undefined) }
  },
)

const removed = onObservation<CallArguments<'observation.remove'>>(({ id, number, title }, _args, view) => {
  const { model } = view
  const left = removeObservation({ observations: observationList(model), causes: causeList(model) }, id)
  return changeAnalysis(view, left, removedSaid(id, formatObservationNumber(number), title))
})

export const observationCalls = {
  'observation.archive': { change: archived },
  'observation.merge': { change: mergeHere('observation'), across: mergeAcross('observation') },
  'observation.move': { inSession: moveObservation },
  'observation.note': { change: noted },
  'observation.record': { change: citing('observation', recordObservation) },
  'observation.remove': { change: removed },
  'observation.seen': { change: seen },
  'observation.update': { change: citing('observation', updated) },
} satisfies Calls
