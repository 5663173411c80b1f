import { type Command, partsOf, type RefusalKey } from '../commands/command.ts'
import { SIGNED } from '../decisions/decisionCommands.ts'
import { isAdrLocked } from '../decisions/decisionStatus.ts'
import type { Decision } from '../kinds/decision.ts'
import type { Principle } from '../kinds/principle.ts'
import { type Model, recordsIn } from '../kinds/workingModel.ts'
import { same } from '../lists/sameData.ts'
import { ACCEPTED_WORDS } from '../principles/principleCommands.ts'
import { apply } from './applyCommand.ts'
import { modelAfter, stepsOver } from './stepsOver.ts'

type Closable = Partial<Decision & Principle>

/** What is agreed on as it is read, and then stays so: each with its words, and when it is closed. */
const CLOSABLE = [
  {
    list: 'decisions',
    changes: ['decision.remove', 'decision.update'],
    words: SIGNED,
    isClosed: ({ status }: Closable) => status !== undefined && isAdrLocked({ status }),
  },
  {
    list: 'principles',
    changes: ['principle.update'],
    words: ACCEPTED_WORDS,
    isClosed: ({ status }: Closable) => status === 'accepted',
  },
] as const

/** Whether the step is about what others may have closed. */
export const changesClosable = ({ command }: { readonly command: Command }): boolean =>
  partsOf(command).some((part) => closableOf(part) !== undefined)

/**
 * Of steps that were made one after another, the first of them on `began`, those that may not land on what others have
 * written since, each with why: what they closed stays as it is, and nothing is closed on words that are not those that
 * were read.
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

function refusalOf(command: Command, read: Model, standing: Model) {
  const closable = closableOf(command)
  if (!closable) return undefined
  const { list, words, isClosed } = closable
  const heldIn = (model: Model) => recordsIn(model, list).by.get(command.id as string) as Closable | undefined
  const [before, now] = [heldIn(read), heldIn(standing)]
  if (!before || !now || isClosed(before)) return undefined
  const isRead = words.every((field) => same(before[field], now[field]))
  if (isClosed((command.patch ?? {}) as Closable) && !isRead) return 'shell.scopeMoved'
  return isClosed(now) ? refusalNow(command, standing) : undefined
}

/** Whether others have closed what the command would still change. */
export function isClosedBy(theirs: readonly Command[], command: Command, now: Model): boolean {
  const closable = closableOf(command)
  if (!closable) return false
  const closes = (other: Command) =>
    other.id === command.id &&
    closableOf(other) === closable &&
    closable.isClosed((other.patch ?? {}) as Closable)
  return theirs.flatMap(partsOf).some(closes) && closedRefusal(command, now) !== undefined
}

/** Why the command may not change what is closed now, also where it puts something back. */
export function closedRefusal(command: Command, now: Model): RefusalKey | undefined {
  return partsOf(command).flatMap((part) => {
    const closable = closableOf(part)
    const held = closable && heldOf(closable, part, now)
    return (held && closable.isClosed(held) && refusalNow(part, now)) || []
  })[0]
}

/** Whether the command closes what is still open: only whoever has read it as it stands can say that. */
export function closesNow(command: Command, now: Model): boolean {
  return partsOf(command).some((part) => {
    const closable = closableOf(part)
    if (!closable?.isClosed((part.patch ?? {}) as Closable)) return false
    const held = heldOf(closable, part, now)
    return held !== undefined && !closable.isClosed(held)
  })
}

const closableOf = ({ type }: Command) =>
  CLOSABLE.find(({ changes }) => changes.some((each) => each === type))

const heldOf = ({ list }: (typeof CLOSABLE)[number], { id }: Command, model: Model) =>
  recordsIn(model, list).by.get(id as string) as Closable | undefined

/** As for a new change: what undoes one lands past the rules. */
function refusalNow({ put: _, ...command }: Command, model: Model): RefusalKey | undefined {
  const answer = apply(model, command as Command, { guarded: true })
  return answer.ok ? undefined : answer.reason
}
