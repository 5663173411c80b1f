import { nextObservationNumber } from '#renderer/model/analysis/labels.ts'
import { newObservation } from '#renderer/model/analysis/observations.ts'
import { observationList } from '#renderer/model/kinds/workingModel.ts'
import { whoRecords } from '#renderer/model/people/recorder.ts'
import type { AgentAnswer } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments, Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { wrong } from '../writes/wrong.ts'
import { observationSaid } from './analysisSaid.ts'
import { changeAnalysis } from './changeAnalysis.ts'
import { aboutArgument, requiredPerson, seenDay, toneArgument } from './observationArguments.ts'

const WHERE = '"where" is required: the system, the desk or the job at which it was seen, in prose'
const BY = '"by" is required: whoever saw it or wrote it down, as a person of the register or a name'

export function recordObservation(
  args: CallArguments<'observation.record'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const { account, client, makeId, me, model, nameOf, today, translate: t } = view
  const title = args.title?.trim()
  if (!title) return wrong('"title" must not be blank')
  const where = args.where?.trim()
  if (!where) return wrong(WHERE)
  const seen = requiredPerson(args.by, view, BY)
  if ('refusal' in seen) return seen
  const date = args.date || today
  const badDay = seenDay(date, today)
  if (badDay) return badDay
  const about = aboutArgument(args.about, view)
  if ('refusal' in about) return about

  const observations = observationList(model)
  const isNamed = me !== undefined && nameOf(me) !== undefined
  const observation = newObservation({
    id: makeId('ob'),
    number: nextObservationNumber(observations),
    title,
    date,
    where,
    ...seen,
    ...about,
    ...(args.impact && { impact: args.impact }),
    tone: toneArgument(args),
    recordedBy: whoRecords(account, isNamed ? me : undefined, client),
    ...(args.body && { body: args.body }),
    t,
  })
  return changeAnalysis(
    view,
    { observations: [...observations, observation] },
    observationSaid(observation.id),
  )
}
