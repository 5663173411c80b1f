import { transaction } from '#renderer/model/commands/command.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import {
  type Port,
  portCommands,
  portsOf,
  unplannedPorts,
  unportCommands,
} from '#renderer/model/plans/interfacePorts.ts'
import { elementsWithRole } from '#renderer/model/plans/planElements.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { planNamed } from '../writes/planNamed.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { wrong } from '../writes/wrong.ts'

/** Gives interfaces of a plan the day on which they move to what it brings: one, or all that have none yet. */
export function portInterfaces(
  { planId, connectionId, toId: asked, on }: CallArguments<'plan.port'>,
  { model, ids }: WriteView,
): Prepared | AgentAnswer {
  const plan = planNamed(planId, model)
  if ('refusal' in plan) return plan
  if (!isDay(on)) return wrong('on must be yyyy-mm-dd')
  const toId = arrivingArgument(plan, asked)
  if (typeof toId !== 'string') return toId

  const ports = portsOf(storedForm(model), plan)
  const one = connectionId ? openPort(ports, connectionId, plan) : undefined
  if (one && 'refusal' in one) return one
  const moving = one ? [one] : unplannedPorts(ports)
  const skipped = one
    ? []
    : ports.flatMap(({ from, closedOn }) => (closedOn ? [{ connectionId: from.id, closedOn }] : []))
  if (moving.length === 0) {
    const closed = skipped.length > 0 ? `; ${skipped.length} closed by another plan or by hand` : ''
    const again = ports.some(({ on: day }) => day) ? '; with connectionId one of them gets another day' : ''
    return wrong(`every interface of this plan is planned already${closed}${again}`)
  }

  const commands = moving.flatMap((port) => portCommands(port, toId, on, ids.connection))
  return prepared(transaction(commands), {
    planId: plan.id,
    toId,
    on,
    moved: moving.map(({ from }) => from.id),
    ...(skipped.length > 0 && {
      skipped,
      note: 'Skipped lines were closed by another plan or by hand; plan.unport them there first.',
    }),
  })
}

function arrivingArgument(plan: Transition, asked: string | null | undefined): string | AgentRefusal {
  const arriving = elementsWithRole(plan, 'introduces')
  if (asked) {
    return arriving.includes(asked) ? asked : wrong(`${asked} is not something this plan introduces`)
  }
  const [only, ...others] = arriving
  if (only === undefined) return wrong('the plan introduces nothing to move to: name it with plan.update')
  return others.length === 0 ? only : wrong('the plan introduces several elements: say which with toId')
}

/** Takes back what moved one interface. */
export function unportInterface(
  { planId, connectionId }: CallArguments<'plan.unport'>,
  { model }: WriteView,
): Prepared | AgentAnswer {
  const plan = planNamed(planId, model)
  if ('refusal' in plan) return plan
  const port = openPort(portsOf(storedForm(model), plan), connectionId, plan)
  if ('refusal' in port) return port
  if (port.on === undefined) return wrong(`${connectionId} has not been ported`)
  return prepared(transaction(unportCommands(port)), {
    planId: plan.id,
    connectionId,
    unported: true,
    twinRemoved: port.to?.id,
  })
}

/** An interface of the plan, unless another plan or a person has ended it. */
function openPort(
  ports: readonly Port[],
  connectionId: string | null,
  plan: Transition,
): Port | AgentRefusal {
  const port = recordNamed('interface', connectionId, (id) => ports.find(({ from }) => from.id === id))
  if ('refusal' in port) {
    return refused(port.refusal, `interface ${connectionId} of plan ${transitionLabel(plan)}`)
  }
  return port.closedOn === undefined
    ? port
    : refused('agent.planned', `${connectionId} is closed on ${port.closedOn}`)
}
