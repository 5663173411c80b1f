import { ShellError } from '#shared/words/shellError.ts'

import { apply } from '../allCommands/applyCommand.ts'
import type { Command, StepFields } from '../commands/command.ts'
import type { Assignment } from '../kinds/assignment.ts'
import { assignmentList } from '../kinds/workingModel.ts'
import { leavingStep, returningStep } from '../organisation/rolesEnded.ts'
import { idsFor, type RegisterEntry } from '../people/registerEntry.ts'
import { changeScopes } from './changeScopes.ts'
import { countWrite } from './countWrite.ts'
import type { OpenModel } from './openScope.ts'
import type { Repositories } from './repositories.ts'
import { repositoryBeneath } from './watchRepositories.ts'

/** What follows from a change to a person in the scopes; answers how many of their assignments it touched. */
export type Consequence = (person: RegisterEntry, lastDay: string) => Promise<number>

/** The scope that is open, whose changes go through its session. */
export interface OpenScope extends OpenModel {
  readonly scope: string
  /** Why nothing may change there now. */
  blocked?(): 'agent.conflict' | 'agent.readOnly' | undefined
}

export interface EachScope {
  readonly repositories: Pick<Repositories, 'index' | 'people' | 'scopes'>
  readonly openScope?: OpenScope | undefined
  readonly origin?: 'agent' | undefined
  onTreeChanged?(): void
}

/** Taken back in the register, which gives the roles back; undo here would leave it behind. */
const LEAVE_BARRIER = { barrier: 'people.leaveBarrier' }

type StepOf = (
  assignments: readonly Assignment[],
  ids: ReadonlySet<string>,
  lastDay: string,
  meta: StepFields,
) => { readonly command: Command; readonly counted: number } | undefined

/** Ends what somebody holds, in every scope. */
export function endsRoles(where: EachScope): Consequence {
  return stepsForEachScope(where, (...asked) => {
    const step = leavingStep(...asked)
    return step && { command: step.command, counted: step.ended }
  })
}

/** Gives somebody back what their leaving ended, in every scope. */
export function givesRolesBack(where: EachScope): Consequence {
  return stepsForEachScope(where, (...asked) => {
    const step = returningStep(...asked)
    return step && { command: step.command, counted: step.restored }
  })
}

/** One step in each scope that holds something of a person. The other scopes land together, before the open one. */
function stepsForEachScope(
  { repositories, openScope, origin, onTreeChanged }: EachScope,
  stepOf: StepOf,
): Consequence {
  return async ({ id }, lastDay) => {
    const { people } = await repositories.people.list()
    const ids = idsFor(id, people)
    const meta = origin ? { origin } : {}
    const stepIn = (assignments: readonly Assignment[] = []) => stepOf(assignments, ids, lastDay, meta)
    const ownStep = () => openScope && stepIn(assignmentList(openScope.indexed()))
    if (openScope) tryFirst(openScope, ownStep()?.command)

    const { scopes } = await repositories.index.read()
    const touched = scopes
      .filter(({ address, model }) => address !== openScope?.scope && stepIn(model.assignments))
      .map(({ address }) => address)
    let counted = 0
    if (touched.length > 0) {
      // Another try would change the roles, and not the register.
      const write = changeScopes(repositoryBeneath(repositories.scopes), touched, (read) => {
        const steps = [...read].flatMap(([address, { model }]) => {
          const step = stepIn(model.assignments)
          return step ? [{ address, ...step }] : []
        })
        counted = steps.reduce((sum, step) => sum + step.counted, 0)
        return new Map(steps.map(({ address, command }) => [address, [command]]))
      })
      if (!(await countWrite(repositories.scopes, write))) throw new ShellError('shell.scopeGone')
      if (counted > 0) onTreeChanged?.()
    }

    const own = ownStep()
    if (!openScope || !own) return counted
    // Told as done, the roles held there would never end: asked for again, only this scope is left to change.
    if (openScope.dispatch({ ...own.command, ...LEAVE_BARRIER }) === undefined) throw refusalOf(openScope)
    return counted + own.counted
  }
}

/** Fails before any other scope is written. */
function tryFirst(openScope: OpenScope, command: Command | undefined): void {
  if (!command) return
  const isTaken = !openScope.blocked?.() && apply(openScope.indexed(), command, { guarded: true }).ok
  if (!isTaken) throw refusalOf(openScope)
}

function refusalOf(openScope: OpenScope): ShellError {
  const hasMoved = openScope.blocked?.() === 'agent.conflict'
  return new ShellError(hasMoved ? 'shell.scopeMoved' : 'shell.scopeReadOnly')
}
