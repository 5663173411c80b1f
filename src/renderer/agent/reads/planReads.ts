/*
 * Lists the plans of the open scope in full, with those of scopes below in brief, or reads one
 * plan by what names it. Entries are built by planEntry from the stored form of the model.
 */
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { storedForm, transitionList } from '#renderer/model/kinds/workingModel.ts'
import { transitionsForElement } from '#renderer/model/plans/planElements.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { ReadView } from '../session/toolView.ts'
import { planNamed } from '../writes/planNamed.ts'
import { planEntry, planLine } from './planEntry.ts'

export function plansList(
  { status, elementId }: CallArguments<'plans.list'>,
  { scope, model, tree }: ReadView,
): AgentAnswer {
  const isAsked = (plan: Transition) => !status || plan.status === status
  const own = transitionList(model)
  const asked = elementId ? transitionsForElement(own, elementId) : own
  // The status filter holds for plans below too, but the element filter does not: it narrows the
  // open scope's plans only.
  const below = tree
    .index()
    .initiativesBelow(scope)
    .filter(({ transition }) => isAsked(transition))
  // Plans from below get the brief line, tagged with their scope, and the key is left out when
  // there are none.
  return json({
    plans: asked.filter(isAsked).map((plan) => planEntry(plan, storedForm(model))),
    ...(below.length > 0 && {
      fromBelow: below.map((initiative) => ({
        scope: initiative.scope,
        ...planLine(initiative.transition),
      })),
    }),
  })
}

export function planRead({ id }: CallArguments<'plan.read'>, { model }: ReadView): AgentAnswer {
  const plan = planNamed(id, model)
  return 'refusal' in plan ? plan : json(planEntry(plan, storedForm(model)))
}
