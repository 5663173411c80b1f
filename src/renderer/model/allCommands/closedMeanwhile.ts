import { type Command, partsOf, type RefusalKey } from '../commands/command.ts'
import { DECISION_COMMANDS, SIGNED } from '../decisions/decisionCommands.ts'
import { isAdrLocked } from '../decisions/decisionStatus.ts'
import type { Decision } from '../kinds/decision.ts'
import { decisionsOf, type Model } from '../kinds/workingModel.ts'
import { same } from '../lists/sameData.ts'
import { rowOf } from './commandTables.ts'
import { modelAfter, stepsOver } from './stepsOver.ts'

/** Whether others may have closed what the step is about. */
export const changesDecision = ({ command }: { readonly command: Command }): boolean =>
  partsOf(command).some(({ type }) => type === 'decision.update' || type === 'decision.remove')

/**
 * Of steps that were made one after another, the first of them on `began`, those that may not land on what others have
 * written since, each with why: a decision that they closed stays as it is, and none is closed on words that are not
 * those that were read.
 */
export function closedMeanwhile<Step extends { readonly command: Command }>(
  steps: readonly Step[],
  began: Model,
  now: Model,
): readonly { readonly step: Step; readonly reason: RefusalKey | 'shell.scopeMoved' }[] {
  let [read, standing] = [began, now]
  return steps.flatMap((step) => {
    const reason = partsOf(step.command).flatMap((part) => refusalOf(part, read, standing) ?? [])[0]
    if (!reason) standing = modelAfter(standing, stepsOver([step], read, standing))
    read = modelAfter(read, [step])
    return reason ? [{ step, reason }] : []
  })
}

/** Whether others have closed the decision that the command would still change. */
export function isClosedBy(theirs: readonly Command[], command: Command, now: Model): boolean {
  const row = rowOf(DECISION_COMMANDS, command.type)
  const closes = ({ type, id, patch }: Command) =>
    type === 'decision.update' && id === command.id && isClosing(patch)
  return row?.guard?.(now, command) !== undefined && theirs.flatMap(partsOf).some(closes)
}

function isClosing(patch: unknown): boolean {
  const { status } = (patch ?? {}) as Partial<Decision>
  return status !== undefined && isAdrLocked({ status })
}

function refusalOf(command: Command, read: Model, standing: Model) {
  const row = rowOf(DECISION_COMMANDS, command.type)
  const [before, now] = [read, standing].map((model) => decisionsOf(model).get(command.id as string))
  if (!row || !before || !now || isAdrLocked(before)) return undefined
  const isRead = SIGNED.every((field) => same(before[field], now[field]))
  if (isClosing(command.patch) && !isRead) return 'shell.scopeMoved'
  return row.guard?.(standing, command)
}
