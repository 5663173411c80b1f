import { idsCreatedBy } from '#renderer/model/allCommands/createdBy.ts'
import { numbersApart } from '#renderer/model/allCommands/numbersApart.ts'
import { writeSet } from '#renderer/model/allCommands/writeSet.ts'
import { EVERYTHING } from '#renderer/model/commands/writeKeys.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { CHANGE_TRIES } from '#renderer/model/repositories/changeScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { isRefused, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import type { LeftSteps, TouchedRecords } from '#renderer/model/scopes/heldSteps.ts'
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

export interface PutBack extends Recovered {
  readonly refused?: string
  /** The one step for which all were refused. */
  readonly stepId?: string | undefined
}

/** Puts back onto a changed scope the steps that touch no record changed by others. */
export async function putOnNow(
  scopes: ScopeRepository,
  scope: string,
  line: LeftSteps,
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
  { steps, base }: LeftSteps,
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
