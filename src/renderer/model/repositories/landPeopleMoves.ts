import { given } from '#shared/given.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { apply } from '../allCommands/applyCommand.ts'
import { type Command, NOTHING, oneCommand, partsOf } from '../commands/command.ts'
import type { Assignment } from '../kinds/assignment.ts'
import { personOf } from '../kinds/holders.ts'
import { isDay } from '../kinds/storedDays.ts'
import { assignmentsOf, fromArrays, type Model } from '../kinds/workingModel.ts'
import { type ManagedReach, onlyPeopleIn } from '../people/managedReach.ts'
import { changeScopes, goneIn } from './changeScopes.ts'
import { landOpenScope, type OpenScopeWrites, putBack, writeOthers } from './openScope.ts'
import type { ScopeSnapshot } from './readScopes.ts'
import { refusedBy } from './refusalTags.ts'
import type { ScopeRepository } from './repositories.ts'
import { repositoryBeneath } from './watchRepositories.ts'

/** What to do in one scope. A function is asked for the scope as it stands when it is written. */
export type MovesInScope = readonly Command[] | ((model: Model) => readonly Command[])

export interface LandsPeople extends OpenScopeWrites {
  readonly scopes: ScopeRepository
  writable(path: string): boolean
  /** Whom the person may move also in scopes that they can otherwise only read. */
  readonly manages?: ManagedReach | undefined
  readonly origin?: 'agent' | undefined
  onTreeChanged?(): void
}

export type PeopleMoved =
  | {
      readonly ok: true
      /** The paths written, that of the open scope last. */
      readonly changed: readonly string[]
      /** How many assignments ended, and how many began. */
      readonly ended: number
      readonly begun: number
      /** The open scope is changed, and not yet written. */
      readonly unsaved?: true
    }
  | {
      readonly ok: false
      readonly reason: string
      readonly scope?: string
      /** The scopes that were written all the same. */
      readonly changed?: readonly string[]
    }

type Stop = Extract<PeopleMoved, { readonly ok: false }>

/** Moves people between roles in several scopes: the others together, then the open one through its session. */
export async function landPeopleMoves(
  lands: LandsPeople,
  moves: ReadonlyMap<string, MovesInScope>,
  barrier = 'shell.acrossBarrier',
): Promise<PeopleMoved> {
  const { scope, scopes, writable, manages, onTreeChanged } = lands
  const closed = manages ? undefined : [...moves.keys()].find((path) => !writable(path))
  if (closed !== undefined) return readOnly(closed)

  // Tried before anything is written, so that a refusal leaves every scope as it is.
  const tried = openStep(lands, moves)
  if ('reason' in tried) return tried

  let stopped: Stop | undefined
  let steps = new Map<string, Command>()
  let before: ReadonlyMap<string, ScopeSnapshot> = new Map()
  const others = [...moves.keys()].filter((path) => path !== scope)
  const writeIn = (store: ScopeRepository, paths: readonly string[]) =>
    changeScopes(store, paths, (read) => {
      stopped = undefined
      steps = new Map()
      before = read
      for (const [path, { model }] of read) {
        const step = stepOf(lands, path, fromArrays(model), moves.get(path)!)
        if ('reason' in step) stopped ??= step
        else if (step.command) steps.set(path, step.command)
      }
      return new Map(stopped ? [] : Array.from(steps, ([path, command]) => [path, [command]]))
    })
  // Another try would land this half alone: whoever asked is told, and asks for the whole again.
  const write = (store: ScopeRepository) => writeIn(moves.has(scope) ? store : scopes, others)
  const writeAll = async () => {
    const written = await writeIn(repositoryBeneath(scopes), [...moves.keys()])
    if (written && !stopped) onTreeChanged?.()
    return written !== undefined && !stopped
  }
  const ownCommand = () => {
    const step = openStep(lands, moves)
    return 'reason' in step ? undefined : step.command
  }
  try {
    if (!(await writeOthers(lands, write, ownCommand, writeAll))) return await goneIn(scopes, others)
  } catch (cause) {
    if (!(cause instanceof ShellError)) throw cause
    return refusedBy(cause)
  }
  if (stopped) return stopped
  const written = [...steps.keys()]
  if (written.length > 0) onTreeChanged?.()

  // The session may have moved on while the others were written.
  const own = openStep(lands, moves)
  const landed = 'reason' in own ? 'refused' : await landOpenScope(lands, own.command, { written, barrier })
  if ('reason' in own || landed === 'refused') {
    const answer = await putBack(scopes, { steps, before })
    if (written.length > 0) onTreeChanged?.()
    return answer
  }
  if (landed.changed.length === 0) return { ok: false, reason: 'unchanged' }
  return { ok: true, ...landed, ...countedIn([...steps.values(), own.command ?? NOTHING]) }
}

const readOnly = (scope: string): Stop => ({ ok: false, reason: 'shell.scopeReadOnly', scope })

interface Step {
  /** Nothing where nothing is to be done. */
  readonly command?: Command | undefined
}

function openStep(lands: LandsPeople, moves: ReadonlyMap<string, MovesInScope>): Step | Stop {
  const asked = moves.get(lands.scope)
  if (!asked) return {}
  const model = lands.session.indexed()
  const step = stepOf(lands, lands.scope, model, asked)
  if ('reason' in step || !step.command) return step
  const answer = apply(model, step.command, { guarded: true })
  return answer.ok ? step : { ok: false, reason: answer.reason }
}

function stepOf(
  { writable, manages, origin }: LandsPeople,
  path: string,
  model: Model,
  asked: MovesInScope,
): Step | Stop {
  const commands = stepIn(model, typeof asked === 'function' ? asked(model) : asked)
  if (commands.length === 0) return {}
  if (!writable(path) && !(manages && onlyPeopleIn(model, commands, manages))) return readOnly(path)
  return { command: oneCommand(commands, given({ origin })) }
}

/**
 * The commands that still say something about the scope as it is now. Whoever has left a role earlier than planned,
 * in this scope, was moved by somebody else, and gets no new role either.
 */
function stepIn(model: Model, commands: readonly Command[]): readonly Command[] {
  const held = assignmentsOf(model)
  const passedOver = new Set<string>()
  return commands.filter((command) => {
    const { type } = command
    const id = String(command['id'])
    if (type === 'assignment.add') {
      const added = command['assignment'] as Assignment
      return !held.has(added.id) && !passedOver.has(personOf(added))
    }
    if (type === 'assignment.update' || type === 'assignment.remove') {
      const assignment = held.get(id)
      if (!assignment) return false
      if (!endsLater(assignment, command)) return true
      passedOver.add(personOf(assignment))
      return false
    }
    if (command['id'] === undefined) return true
    if (type.startsWith('relation.')) return model.relations.has(id)
    return !type.startsWith('element.') || model.elements.has(id)
  })
}

/** Whether an update does nothing but move an end that stands already to the same day or a later one. */
function endsLater({ until }: Assignment, { patch }: Command): boolean {
  const next = patch as Partial<Assignment> | undefined
  const isAlone = next !== undefined && Object.keys(next).join() === 'until'
  return isAlone && isDay(until) && isDay(next.until) && until <= next.until
}

function countedIn(steps: readonly Command[]) {
  const commands = steps.flatMap(partsOf)
  const ends = ({ type, patch }: Command) =>
    type === 'assignment.remove' ||
    (type === 'assignment.update' && isDay((patch as Partial<Assignment> | undefined)?.until))
  return {
    ended: commands.filter(ends).length,
    begun: commands.filter(({ type }) => type === 'assignment.add').length,
  }
}
