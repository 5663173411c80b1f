import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { idsCreatedBy } from '#renderer/model/allCommands/createdBy.ts'
import { numbersApart } from '#renderer/model/allCommands/numbersApart.ts'
import { writeSet } from '#renderer/model/allCommands/writeSet.ts'
import { type Command, partsOf } from '#renderer/model/commands/command.ts'
import { EVERYTHING } from '#renderer/model/commands/writeKeys.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { fromArrays, type Model } from '#renderer/model/kinds/workingModel.ts'
import { CHANGE_TRIES } from '#renderer/model/repositories/changeScopes.ts'
import { nodeAt, organisationHoldsWork } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { isRefused, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import type {
  HeldSteps,
  HeldWork,
  PendingSteps,
  TouchedRecords,
} from '#renderer/model/scopes/pendingSteps.ts'
import { printOf, recordKey, recordNamedBy } from '#renderer/model/scopes/recordPrints.ts'
import {
  type Step,
  type WorkingContent,
  applyOne,
  changedBetween,
  workingOf,
} from '#renderer/model/scopes/scopeSteps.ts'
import { ShellError } from '#shared/words/shellError.ts'

export interface Recovered {
  /** Lines put back, whole or in part. */
  readonly put: number
  /** Steps left out. */
  readonly dropped: number
}

const NOTHING: Recovered = { put: 0, dropped: 0 }

/** Refusals of a scope that did not read whole: once a merge is ended or the app is updated, the line lands. */
const WAITS: readonly string[] = ['shell.laterNotReplaced', 'shell.unreadableNotSaved']

/** Puts back what earlier pages of this source held and did not write, before the app is drawn. */
export async function recoverPending(
  scopes: ScopeRepository,
  held: PendingSteps | undefined,
  report: (message: string, cause?: unknown) => void = () => {},
): Promise<Recovered> {
  let recovered = NOTHING
  for (const line of (await held?.left()) ?? []) {
    try {
      const { put, dropped, refused } = await putBackMost(scopes, line)
      line.release()
      recovered = { put: recovered.put + put, dropped: recovered.dropped + dropped }
      if (dropped > 0) {
        report(
          `a held change was not put back whole: ${refused}, ${dropped} of ${line.steps.length} steps left out`,
        )
      }
    } catch (cause) {
      report('a held change could not be put back', cause)
    }
  }
  return recovered
}

interface PutBack extends Recovered {
  readonly refused?: string
  /** The one step for which all were refused. */
  readonly stepId?: string | undefined
}

/** A step that is refused for itself, such as one whose picture is gone, does not take the others along. */
async function putBackMost(scopes: ScopeRepository, line: HeldSteps): Promise<PutBack> {
  const answer = await putBack(scopes, line)
  const steps = line.steps.filter(({ stepId }) => stepId !== answer.stepId)
  if (steps.length === line.steps.length || steps.length === 0) return answer
  const { put, dropped } = await putBackMost(scopes, { ...line, steps })
  return { ...answer, put, dropped: dropped + 1 }
}

async function putBack(scopes: ScopeRepository, line: HeldSteps): Promise<PutBack> {
  const scope = line.scope.id ?? nodeAt((await scopes.tree()).root, line.scope.address)?.id
  if (scope === undefined) return NOTHING

  // The last write of that page may have landed unheard: the same steps are then taken again, and change nothing.
  const before = (await scopes.state(scope))?.revision
  const { steps, others, base } = line
  const answer = await scopes.apply(
    others ? [...others, { scope, steps }] : [{ scope, steps, expects: base }],
  )
  if (!isRefused(answer)) return { put: Number(answer.revisions.at(-1) !== before), dropped: 0 }
  const isGoneOrMoved = ['shell.scopeGone', 'shell.scopeMoved'].includes(answer.refused)
  // A disk that is away may have left an empty folder in its place, and comes back with the scope.
  if (isGoneOrMoved && !(await organisationHoldsWork(scopes))) throw new ShellError('shell.folderUnavailable')
  if (answer.refused === 'shell.scopeGone') return NOTHING
  if (answer.refused === 'shell.scopeMoved') {
    if (!others) return putOnNow(scopes, scope, line)
    if (await haveLanded(scopes, others)) return putBack(scopes, { ...line, others: [] })
  }
  if (WAITS.includes(answer.refused)) throw new ShellError(answer.refused)
  return { put: 0, dropped: steps.length, refused: answer.refused, stepId: answer.stepId }
}

/**
 * Whether the other scopes have their part by what they hold: a folder knows the steps themselves for two days only, and
 * not at all once somebody has changed the scope whose write was cut short.
 */
async function haveLanded(scopes: ScopeRepository, others: readonly HeldWork[]): Promise<boolean> {
  for (const { scope, steps } of others) {
    const state = await scopes.state(scope)
    const model = state && fromArrays(state.model)
    const parts = steps.flatMap(({ command }) => partsOf(command))
    if (!model || !parts.every((part) => isDone(model, part))) return false
  }
  return others.length > 0
}

function isDone(model: Model, command: Command): boolean {
  const answer = apply(model, command)
  if (answer.ok) return answer.model === model
  return /\.(delete|remove)$/.test(command.type)
    ? answer.reason === 'command.gone'
    : answer.reason === 'command.taken'
}

/** Puts back onto a changed scope the steps that touch no record changed by others. */
async function putOnNow(
  scopes: ScopeRepository,
  scope: string,
  line: HeldSteps,
  triesLeft = CHANGE_TRIES,
): Promise<PutBack> {
  const refused = 'shell.scopeMoved'
  const landed = await countLanded(scopes, scope, line)
  const steps = line.steps.slice(landed)
  const now = await scopes.state(scope)
  if (now?.unreadable) throw new ShellError('shell.unreadableNotSaved')
  if (!now || !line.touched) return { put: 0, dropped: steps.length, refused }

  const working = workingOf(now)
  const theirs = changedByOthers(working, line.touched, line.steps.slice(0, landed))
  const { kept, model } = stepsOnto(working, steps, theirs, line.touched)
  const dropped = steps.length - kept.length
  if (kept.length === 0) return { put: 0, dropped, refused }

  const added = new Set(kept.flatMap(({ command }) => idsCreatedBy(command)))
  const renumbered = numbersApart(model, added).map((command) => stepOf(command))
  const answer = await scopes.apply([{ scope, steps: [...kept, ...renumbered], expects: now.revision }])
  if (!isRefused(answer)) return { put: 1, dropped, refused }
  if (answer.refused !== refused) {
    return { put: 0, dropped: steps.length, refused: answer.refused, stepId: answer.stepId }
  }
  // Another page wrote in between. Given up on here, the line waits for the next start.
  if (triesLeft === 1) throw new ShellError(refused)
  return putOnNow(scopes, scope, line, triesLeft - 1)
}

/**
 * How many of the steps had landed before the page went. Its last write may have done so unheard, while the
 * person typed on: only what has landed is taken again on a revision that is gone.
 */
async function countLanded(
  scopes: ScopeRepository,
  scope: string,
  { steps, base }: HeldSteps,
): Promise<number> {
  for (const [at, step] of steps.entries()) {
    if (isRefused(await scopes.apply([{ scope, steps: [step], expects: base }]))) return at
  }
  return steps.length
}

/** The touched records that stand neither as the page found them nor as its landed steps left them. */
function changedByOthers(
  now: WorkingContent,
  touched: TouchedRecords,
  landed: readonly Step[],
): ReadonlySet<string> {
  const repeated = landed.reduce((before, { command }) => {
    const answer = applyOne(before, command)
    return answer.ok ? answer.working : before
  }, now)
  const written = landed.flatMap(({ command }) => [...writeSet(command)])

  const isOurs = (record: RecordReference) => {
    const path = `${record.kind}/${record.id}`
    return (
      written.some((key) => key === path || key.startsWith(`${path}/`)) &&
      printOf(repeated.model, record) === printOf(now.model, record)
    )
  }
  const theirs = Object.entries(touched).filter(([key, print]) => {
    const record = recordNamedBy(key)
    return printOf(now.model, record) !== print && !isOurs(record)
  })
  return new Set(theirs.map(([key]) => key))
}

/** The steps that the content takes, one on the other, without a change to what is theirs. */
function stepsOnto(
  now: WorkingContent,
  steps: readonly Step[],
  theirs: ReadonlySet<string>,
  touched: TouchedRecords,
): { readonly kept: readonly Step[]; readonly model: Model } {
  const kept: Step[] = []
  let working = now
  for (const step of steps) {
    const answer = applyOne(working, step.command)
    if (!answer.ok) continue
    const isOverTheirs = changedBetween(working, answer.working).some(
      (record) => theirs.has(recordKey(record)) && !laysOnlyNew(step, record, touched),
    )
    if (isOverTheirs) continue
    working = answer.working
    kept.push(step)
  }
  return { kept, model: working.model }
}

const ROWS_OF_A_BOARD = ['cell', 'member', 'node', 'route']

/** What the held steps made is laid on a board that others changed too: nobody else can have placed it. */
function laysOnlyNew({ command }: Step, { kind, id }: RecordReference, touched: TouchedRecords): boolean {
  if (kind !== 'diagram') return false
  const board = `diagram/${id}`
  const isMade = (row: string) => ['element', 'relation'].some((each) => touched[`${each}:${row}`] === null)

  return [...writeSet(command)].every((claim) => {
    if (claim === EVERYTHING || claim === board) return false
    if (!claim.startsWith(`${board}/`)) return true
    const [part = '', ...row] = claim.slice(board.length + 1).split('/')
    return ROWS_OF_A_BOARD.includes(part) && isMade(row.join('/'))
  })
}
