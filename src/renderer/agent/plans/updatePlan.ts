import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { type Patch, patched } from '#renderer/model/commands/recordChanges.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Transition, TransitionStatus } from '#renderer/model/kinds/transition.ts'
import { decisionList, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { portsOf, unplannedPorts } from '#renderer/model/plans/interfacePorts.ts'
import { openPlanItems, planGate } from '#renderer/model/plans/planGate.ts'
import { statusPatch, transitionsFrom } from '#renderer/model/plans/planStatus.ts'
import { takenBack } from '#renderer/model/plans/takenBack.ts'
import type { AgentAnswer, AgentRefusal } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import { planEntry } from '../reads/planEntry.ts'
import type { WriteView } from '../session/toolView.ts'
import { daysPatch } from '../writes/daysPatch.ts'
import { personArgument } from '../writes/personArgument.ts'
import { planNamed } from '../writes/planNamed.ts'
import { wrong } from '../writes/wrong.ts'
import { decisionsArgument, elementsArgument } from './planArguments.ts'

type Asked = CallArguments<'plan.update'>

export function updatePlan(args: Asked, view: WriteView): Prepared | AgentAnswer {
  const held = planNamed(args.id, view.model)
  if ('refusal' in held) return held
  const { title, status } = args
  if (typeof title === 'string' && !title.trim()) return wrong('"title" must not be blank')
  const to = status && status !== held.status ? status : undefined
  const allowed = transitionsFrom(held.status)
  if (to && !allowed.includes(to)) return wrong(`${held.status} can only move to ${allowed.join(', ')}`)

  const said = saidOf(args, held, view)
  if ('refusal' in said) return said
  const open = to ? stillNeeded(patched(held, said).record, to, view) : []
  if (open.length > 0) return wrong(`the gate to ${to} still needs: ${open.join(', ')}`)

  const patch = { ...said, ...(to && statusPatch(held, to, view.today)) }
  const model = storedForm(view.model)
  const command = transaction([
    plainCommands('transitions').update(held.id, patch),
    ...(to === 'abandoned' ? takenBack(model, held, view.today) : []),
  ])
  const after = apply(view.model, command)
  return prepared(command, {
    changed: Object.keys(patch),
    // An abandoned plan has just let go of its interfaces.
    ...planEntry(patched(held, patch).record, after.ok ? storedForm(after.model) : model),
  })
}

function saidOf(args: Asked, held: Transition, view: WriteView): Patch<Transition> | AgentRefusal {
  const { title, body, initiative } = args
  const window = daysPatch(args, held, 'to')
  if ('refusal' in window) return window
  const owner = args.owner === undefined ? undefined : personArgument(args.owner, view, 'owner')
  if (owner && 'refusal' in owner) return owner
  const elements = elementsArgument(args, held.elements, view)
  if (elements && 'refusal' in elements) return elements
  const decisions = decisionsArgument(args, view)
  if (decisions && 'refusal' in decisions) return decisions
  return {
    ...(title && { title: title.trim() }),
    ...window,
    ...(owner && { owner: owner.person }),
    ...(typeof body === 'string' && { body }),
    ...(initiative !== undefined && { initiative: initiative || undefined }),
    ...(elements && { elements }),
    ...(decisions && { decisions }),
  }
}

/** What the gate to a status finds open in the plan as this call would leave it. */
function stillNeeded(
  plan: Transition,
  to: TransitionStatus,
  { model, ancestorDecisions, today, tree }: WriteView,
): readonly string[] {
  const gate = planGate(plan, to, {
    decisions: [...decisionList(model), ...ancestorDecisions],
    today,
    element(id) {
      const element = model.elements.get(id)
      // The days of an element that another scope defines are said there.
      return element && isStandIn(element) ? tree.index().lookup(id) : element
    },
    unported: () => unplannedPorts(portsOf(storedForm(model), plan)).length,
  })
  return openPlanItems(gate)
}
