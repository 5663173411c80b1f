/*
 * Builds a new plan from an agent's arguments and returns it as a prepared change together with
 * the entry that describes it. The arguments are read one after another, and the first that is
 * refused ends the call with that refusal. The plan is put together only once all have passed.
 */
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { storedForm, transitionList } from '#renderer/model/kinds/workingModel.ts'
import { newPlan } from '#renderer/model/plans/newPlan.ts'
import type { AgentAnswer } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import { planEntry } from '../reads/planEntry.ts'
import type { WriteView } from '../session/toolView.ts'
import { daysPatch } from '../writes/daysPatch.ts'
import { personArgument } from '../writes/personArgument.ts'
import { wrong } from '../writes/wrong.ts'
import { decisionsArgument, elementsArgument } from './planArguments.ts'

export function createPlan(args: CallArguments<'plan.create'>, view: WriteView): Prepared | AgentAnswer {
  const { model, makeId, translate: t } = view
  const title = args.title?.trim()
  if (!title) return wrong('"title" must not be blank')
  // Without the argument the list is empty. The check for a refusal also holds for a list, which
  // has no such key.
  const elements = elementsArgument(args, [], view) ?? []
  if ('refusal' in elements) return elements
  const decisions = decisionsArgument(args, view) ?? []
  if ('refusal' in decisions) return decisions
  const window = daysPatch(args, {}, 'to')
  if ('refusal' in window) return window
  const owner = personArgument(args.owner, view, 'owner')
  if ('refusal' in owner) return owner

  // The defaults of newPlan come first, so the values given override them. A blank body is left
  // out; any other is kept untrimmed.
  const plan: Transition = {
    ...newPlan({ id: makeId('tr'), title, decisions }, transitionList(model), t),
    elements,
    ...given({ ...window, owner: owner.person }),
    ...(args.initiative && { initiative: true }),
    ...(args.body?.trim() && { body: args.body }),
  }
  // The entry is worked out against the model as it is before the plan is added.
  return prepared(plainCommands('transitions').add(plan), planEntry(plan, storedForm(model)))
}
