import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { type Command, partsOf } from '#renderer/model/commands/command.ts'
import { fromArrays, type Model } from '#renderer/model/kinds/workingModel.ts'
import { nodeAt, organisationHoldsWork } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { isRefused } from '#renderer/model/repositories/scopeWork.ts'
import type { HeldSteps, HeldWork, LeftSteps } from '#renderer/model/scopes/heldSteps.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { type PutBack, putOnNow, type Recovered } from './putOnNow.ts'

const NOTHING: Recovered = { put: 0, dropped: 0 }

/** Refusals of a scope that did not read whole: once a merge is ended or the app is updated, the line lands. */
const WAITS: readonly string[] = ['shell.laterNotReplaced', 'shell.unreadableNotSaved']

/** Puts back what earlier pages of this source held and did not write, before the app is drawn. */
export async function recoverHeld(
  scopes: ScopeRepository,
  held: HeldSteps | undefined,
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

/** A step that is refused for itself, such as one whose picture is gone, does not take the others along. */
async function putBackMost(scopes: ScopeRepository, line: LeftSteps): Promise<PutBack> {
  const answer = await putBack(scopes, line)
  const steps = line.steps.filter(({ stepId }) => stepId !== answer.stepId)
  if (steps.length === line.steps.length || steps.length === 0) return answer
  const { put, dropped } = await putBackMost(scopes, { ...line, steps })
  return { ...answer, put, dropped: dropped + 1 }
}

async function putBack(scopes: ScopeRepository, line: LeftSteps): Promise<PutBack> {
  const scope = line.scope.id ?? nodeAt((await scopes.tree()).root, line.scope.address)?.id
  if (scope === undefined) return NOTHING

  // The last write of that page may have landed unheard: the same steps are then taken again, and change nothing.
  const before = (await scopes.state(scope))?.revision
  const { steps, others, base } = line
  const answer = await scopes.apply(
    others ? [...others, { scope, steps }] : [{ scope, steps, expects: base }],
  )
  if (!isRefused(answer)) return { put: Number(answer.revisions.at(-1) !== before), dropped: 0 }
  // The page may have held the open scope's part among its own steps already.
  if (others && (await haveLanded(scopes, [...others, { scope, steps }]))) return NOTHING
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
 * Whether scopes have their part by what they hold: a folder knows the steps themselves for two days only, and
 * not at all once somebody has changed the scope whose write was cut short.
 */
async function haveLanded(scopes: ScopeRepository, work: readonly HeldWork[]): Promise<boolean> {
  for (const { scope, steps } of work) {
    const state = await scopes.state(scope)
    const model = state && fromArrays(state.model)
    const parts = steps.flatMap(({ command }) => partsOf(command))
    if (!model || !parts.every((part) => isDone(model, part))) return false
  }
  return work.length > 0
}

function isDone(model: Model, command: Command): boolean {
  const answer = apply(model, command)
  if (answer.ok) return answer.model === model
  return /\.(delete|remove)$/.test(command.type)
    ? answer.reason === 'command.gone'
    : answer.reason === 'command.taken'
}
