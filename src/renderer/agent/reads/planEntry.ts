/*
 * Turns a plan into what an agent gets to read, either as a brief line or in full. The full entry
 * starts from the brief line and adds what is derived: the interfaces from the plan's ports in the
 * model, and the business case from a fence in the body text.
 */
import { computeBusinessCase } from '#renderer/model/businessCase/computeBusinessCase.ts'
import { businessCaseFence, readBusinessCase } from '#renderer/model/businessCase/readBusinessCase.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { type Port, portsOf } from '#renderer/model/plans/interfacePorts.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'

/**
 * Told to the agent when a fence exists but yields no lines, so that it learns the expected
 * layout.
 */
const NO_LINES =
  'The fence has no money table. Keys first (currency, discount rate), then a table whose first column names a line and whose other columns are periods, then a table of criteria with a weight and a score out of 5.'

/** One plan in full, with what follows from its lines and from its text. */
export function planEntry(plan: Transition, model: StoredModel): object {
  const { elements, moves = [], decisions, milestones, body } = plan
  return {
    ...planLine(plan),
    initiative: plan.initiative,
    elements,
    ...(moves.length > 0 && { moves }),
    decisions,
    milestones,
    interfaces: portsOf(model, plan).map((port) => interfaceLine(port, model)),
    businessCase: businessCaseOf(body),
    body,
  }
}

/**
 * Holds only the plan's own fields and a label, so it needs no model and also serves for plans of
 * other scopes.
 */
export function planLine(plan: Transition): object {
  const { id, title, status, from, to, owner } = plan
  return { id, label: transitionLabel(plan), title, status, from, to, owner }
}

/**
 * The far end of the new line is whichever end is not the counterpart. With counterpart b, both b
 * to c and c to b give c. Without a new line, to stays undefined. A counterpart missing from the
 * elements is named by its id.
 */
function interfaceLine(port: Port, { elements }: StoredModel): object {
  const { from, fromElementId, counterpartId, to, on, closedOn } = port
  return {
    connectionId: from.id,
    from: fromElementId,
    counterpart: elements.find(({ id }) => id === counterpartId)?.name ?? counterpartId,
    counterpartId,
    label: from.label,
    protocol: from.protocol,
    to: to && (to.sourceId === counterpartId ? to.targetId : to.sourceId),
    on,
    closedOn,
  }
}

/**
 * Tells three states apart: no fence, a fence without lines, and a computed case. The sums are
 * made only in the last, and they are spread after the written values, so they win where a key is
 * shared. A discount rate of 0 is a rate and brings no note; only an undefined one does.
 */
function businessCaseOf(body: string): object {
  const fence = businessCaseFence(body)
  if (fence === undefined) return { state: 'noFence' }
  const written = readBusinessCase(fence)
  if (written.lines.length === 0) return { state: 'noLines', note: NO_LINES }

  const { unread, ...said } = written
  return {
    state: 'computed',
    ...said,
    ...computeBusinessCase(written),
    // What was not counted would else seem to be in the sums.
    ...(unread.length > 0 && { unread }),
    ...(written.discountRate === undefined && { note: 'No discount rate, so no net present value.' }),
  }
}
