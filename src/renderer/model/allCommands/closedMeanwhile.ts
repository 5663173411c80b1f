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

const kindOf = ({ type }: Command) => CLOSABLE.find(({ changes }) => changes.some((each) => each === type))

/** The record that a command changes, and whether it is open, or closed by that command. */
function closableIn(model: Model, command: Command) {
  const kind = kindOf(command)
  const held = kind && (recordsIn(model, kind.list).by.get(command.id as string) as Closable | undefined)
  if (!held) return undefined
  const isClosing = kind.isClosed((command.patch ?? {}) as Closable)
  return { held, words: kind.words, isOpen: !kind.isClosed(held), isClosing }
}

/** Whether the step is about what others may have closed. */
export const changesClosable = ({ command }: { readonly command: Command }): boolean =>
  partsOf(command).some((part) => kindOf(part) !== undefined)

/**
 * Of steps that were made one after another, the first of them on `began`, those that may not land on what others have
 * written since, each with why: what they closed stays as it is, and nothing is closed on words that are not those that
 * were read.
 */
export function closedMeanwhile<Step extends { readonly command: Command }>(
  steps: readonly Step[],
  began: Model,
  now: Model,
): readonly { readonly step: Step; readonly reason: RefusalKey | 'command.readAgain' }[] {
  let [read, standing] = [began, now]
  return steps.flatMap((step) => {
    const [reason] = partsOf(step.command).flatMap((part) => {
      if (isUnread(part, read, standing)) return 'command.readAgain' as const
      return (closableIn(began, part)?.isOpen && closedRefusal(part, now)) || []
    })
    if (!reason) standing = modelAfter(standing, stepsOver([step], read, standing))
    read = modelAfter(read, [step])
    return reason ? [{ step, reason }] : []
  })
}

/** Whether the command closes what still stands open, on words that are not those that were read. */
function isUnread(command: Command, read: Model, standing: Model): boolean {
  const [before, now] = [closableIn(read, command), closableIn(standing, command)]
  if (!before?.isClosing || !now?.isOpen) return false
  return before.words.some((field) => !same(before.held[field], now.held[field]))
}

/** Whether the command closes what is still open: only whoever has read it as it stands can say that. */
export function closesNow(command: Command, now: Model): boolean {
  return partsOf(command).some((part) => {
    const record = closableIn(now, part)
    return record?.isOpen === true && record.isClosing
  })
}

/** Why the command may not change what is closed now, also where it puts something back. */
export function closedRefusal(command: Command, now: Model): RefusalKey | undefined {
  return partsOf(command).flatMap((part) => {
    if (closableIn(now, part)?.isOpen !== false) return []
    const { put: _, ...anew } = part
    const answer = apply(now, anew as Command, { guarded: true })
    return answer.ok ? [] : answer.reason
  })[0]
}

/** Why the command may not change what these commands of others have closed. What was closed before them is not theirs. */
export function closedByRefusal(
  theirs: readonly Command[],
  command: Command,
  now: Model,
): RefusalKey | undefined {
  const isTheirs = ({ id }: Command) =>
    theirs.flatMap(partsOf).some((other) => other.id === id && closableIn(now, other)?.isClosing)
  return partsOf(command).flatMap((part) => {
    const refusal = closedRefusal(part, now)
    return refusal && isTheirs(part) ? refusal : []
  })[0]
}
