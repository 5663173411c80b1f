import { findCause, formatSolutionNumber } from '#renderer/model/analysis/labels.ts'
import { moveSolution } from '#renderer/model/analysis/solutionGate.ts'
import {
  addressCause,
  defaultStrength,
  dropSolution,
  mayAddress,
  removeSolution,
  restoreSolution,
  unaddressCause,
  updateSolution,
  waiveExperiment,
} from '#renderer/model/analysis/solutions.ts'
import { causeList, decisionList, experimentList, solutionList } from '#renderer/model/kinds/workingModel.ts'

import type { CallArguments, Calls } from '../calls/call.ts'
import { wrong } from '../writes/wrong.ts'
import { removedSaid } from './analysisSaid.ts'
import { changeAnalysis } from './changeAnalysis.ts'
import { decideSolution, planSolution } from './decideSolution.ts'
import { onSolution } from './onRecord.ts'
import { proposeSolution } from './proposeSolution.ts'
import { causeNamed, notRoot, reopenHint } from './solutionRules.ts'

const updated = onSolution<CallArguments<'solution.update'>>(({ id }, args, { model }) => {
  const { title, body, benefit, cost, validatedWith, attempts, noneKnown, whyNow } = args
  if (title?.trim() === '') return wrong('"title" must not be blank')
  const solutions = updateSolution(solutionList(model), id, {
    ...(title && { title }),
    ...(typeof body === 'string' && { body }),
    ...(benefit && { benefit }),
    ...(cost && { cost }),
    ...(validatedWith && { validatedWith }),
    ...(attempts && {
      attempts: attempts.map(({ when, what, why }) => ({
        ...(when && { when }),
        what: what ?? '',
        why: why ?? '',
      })),
    }),
    ...(typeof noneKnown === 'boolean' && { noneKnown }),
    ...(typeof whyNow === 'string' && { whyNow }),
  })
  return { solutions }
})

const addressed = onSolution<CallArguments<'solution.address'>>((held, args, { model }) => {
  const { id, number, state, addresses } = held
  const cause = causeNamed(args.cause, model)
  if ('refusal' in cause) return cause
  if (!addresses.some((address) => address.id === cause.id)) {
    if (!mayAddress(held)) {
      return wrong(
        `${formatSolutionNumber(number)} is ${state}: a solution takes on a cause while it is an idea or shaped; propose another solution for this one.${reopenHint(held, model)}`,
      )
    }
    const refusal = notRoot(cause, model)
    if (refusal) return refusal
  }
  const strength = args.strength ?? defaultStrength(cause.id, causeList(model))
  return { solutions: addressCause(solutionList(model), id, { id: cause.id, strength }) }
})

const unaddressed = onSolution<CallArguments<'solution.unaddress'>>(({ id }, { cause }, { model }) => {
  // What it addresses may be gone, and can be taken off all the same.
  const causeId = findCause(causeList(model), cause ?? '')?.id ?? cause ?? ''
  const list = solutionList(model)
  const solutions = unaddressCause(list, id, causeId)
  return solutions === list ? wrong(`${id} does not address ${causeId}`) : { solutions }
})

const moved = onSolution<CallArguments<'solution.move'>>((held, { to }, { model, today }) => {
  const { id, state } = held
  if (!to) return wrong('"to" must be said')
  const context = { experiments: experimentList(model), decisions: decisionList(model) }
  const answer = moveSolution(solutionList(model), id, to, today, context)
  if (answer.ok) return { solutions: answer.solutions }
  switch (answer.refusal) {
    case 'gate':
      return wrong(`the gate to ${to} still needs: ${answer.open.join(', ')}`)
    case 'decided':
      return wrong(
        `${id} is adopted and its decision record is accepted, which is locked; it has no step back.${reopenHint(held, model)}`,
      )
    case 'missing':
    case 'notAdjacent':
      return wrong(`${id} is ${state}; it moves one step at a time, and not while dropped`)
  }
})

const waived = onSolution<CallArguments<'solution.waive'>>((held, { reason }, { model, today }) => {
  if (!reason?.trim() && held.waived === undefined) {
    return wrong('"reason" must not be blank: a waiver is a reason a person gave')
  }
  return { solutions: waiveExperiment(solutionList(model), held.id, reason ?? '', today) }
})

const dropped = onSolution<CallArguments<'solution.drop'>>(({ id, state }, { note }, { model, today }) => {
  if (state === 'adopted') {
    return wrong(`${id} is adopted: supersede its decision record, move it back, then drop it`)
  }
  if (state === 'dropped') return wrong(`${id} is dropped already`)
  if (!note?.trim()) return wrong('"note" must not be blank')
  return { solutions: dropSolution(solutionList(model), id, note, today) }
})

const restored = onSolution<CallArguments<'solution.restore'>>(({ id, state }, _args, { model, today }) =>
  state === 'dropped'
    ? { solutions: restoreSolution(solutionList(model), id, today) }
    : wrong(`${id} is not dropped`),
)

const removed = onSolution<CallArguments<'solution.remove'>>(({ id, number, title }, _args, view) => {
  const { model } = view
  const left = removeSolution({ solutions: solutionList(model), experiments: experimentList(model) }, id)
  return changeAnalysis(view, left, removedSaid(id, formatSolutionNumber(number), title))
})

export const solutionCalls = {
  'solution.address': { change: addressed },
  'solution.decide': { change: decideSolution },
  'solution.drop': { change: dropped },
  'solution.move': { change: moved },
  'solution.plan': { change: planSolution },
  'solution.propose': { change: proposeSolution },
  'solution.remove': { change: removed },
  'solution.restore': { change: restored },
  'solution.unaddress': { change: unaddressed },
  'solution.update': { change: updated },
  'solution.waive': { change: waived },
} satisfies Calls
