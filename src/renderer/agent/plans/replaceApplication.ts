import { transaction } from '#renderer/model/commands/command.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { storedForm, transitionList } from '#renderer/model/kinds/workingModel.ts'
import { nextPlanNumber } from '#renderer/model/plans/planStatus.ts'
import { type Replacement, replacementCommands } from '#renderer/model/plans/replacementCommands.ts'
import { replacementWords } from '#renderer/model/plans/replacementWords.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { elementNotHere } from '../writes/elementNotHere.ts'
import { wrong } from '../writes/wrong.ts'

type Asked = CallArguments<'plan.replace'>

/** Plans an application in place of another: first beside it, then alone. */
export function replaceApplication(args: Asked, view: WriteView): Prepared | AgentAnswer {
  const { model, ids, makeId, translate: t } = view
  const { shadowFrom, cutover } = args
  const replaced = model.elements.get(args.elementId ?? '')
  if (!replaced) return elementNotHere(args.elementId, view)
  const to = successorArgument(args, view)
  if ('refusal' in to) return to
  const also = [...new Set(args.alsoRetiring)].filter((id) => id !== replaced.id)
  const unknown = also.find((id) => !model.elements.has(id))
  if (unknown !== undefined) return refused('agent.unknownId', `element ${unknown}`)
  if ('elementId' in to && also.includes(to.elementId)) {
    return wrong(`${to.elementId} is the successor, and cannot retire into itself`)
  }
  if (!isDay(shadowFrom) || !isDay(cutover)) return wrong('shadowFrom and cutover must be yyyy-mm-dd')
  if (cutover < shadowFrom) return wrong('cutover must not be before shadowFrom')

  const stored = storedForm(model)
  const from = [
    { elementId: replaced.id, role: args.stays ? 'changes' : 'retires' } as const,
    ...also.map((elementId) => ({ elementId, role: 'retires' }) as const),
  ]
  const { commands, planId, toId } = replacementCommands(
    stored,
    { from, to, shadowFrom, cutover, words: replacementWords(stored, { from, to }, t) },
    { element: ids.element, connection: ids.connection, transition: makeId('tr') },
    nextPlanNumber(transitionList(model)),
  )
  return prepared(transaction(commands), { planId, toId, shadowFrom, cutover })
}

function successorArgument(
  { elementId, newName, existingId }: Asked,
  { model }: WriteView,
): Replacement['to'] | AgentRefusal {
  const name = newName?.trim()
  if (name && existingId) return wrong('give newName or existingId, not both')
  if (name) return { name }
  if (!existingId) return wrong('give newName or existingId')
  if (!model.elements.has(existingId)) return refused('agent.unknownId', `element ${existingId}`)
  return existingId === elementId ? wrong('an element cannot replace itself') : { elementId: existingId }
}
