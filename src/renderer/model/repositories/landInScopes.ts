import { given } from '#shared/given.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { apply } from '../allCommands/applyCommand.ts'
import { type Command, oneCommand } from '../commands/command.ts'
import { fromArrays, type Model } from '../kinds/workingModel.ts'
import { rolesMoved, stillMeant } from '../organisation/stillMeant.ts'
import { type ManagedReach, onlyPeopleIn } from '../people/managedReach.ts'
import { changeScopes, goneIn } from './changeScopes.ts'
import {
  landOpenScope,
  type OpenScopeLanded,
  type OpenScopeWrites,
  writeOthers,
  type WrittenBefore,
} from './openScope.ts'
import type { ScopeSnapshot } from './readScopes.ts'
import { refusedBy } from './refusalTags.ts'
import type { ScopeRepository } from './repositories.ts'
import { repositoryBeneath } from './watchRepositories.ts'

/** What to do in one scope. A function is asked for the scope as it stands when it is written. */
export type ScopeCommands = readonly Command[] | ((model: Model) => readonly Command[])

export interface LandsInScopes extends OpenScopeWrites {
  readonly scopes: ScopeRepository
  writable(path: string): boolean
  /** Whom the person may move also in scopes that they can otherwise only read. */
  readonly manages?: ManagedReach | undefined
  readonly origin?: 'agent' | undefined
  onTreeChanged?(): void
}

export type LandedInScopes =
  | (OpenScopeLanded & {
      /** How many assignments ended, and how many began. */
      readonly ended: number
      readonly begun: number
    })
  | {
      readonly ok: false
      readonly reason: string
      readonly scope?: string
      /** The scopes that were written all the same. */
      readonly changed?: readonly string[]
    }

type Stop = Extract<LandedInScopes, { readonly ok: false }>

/** Lands commands in several scopes: the others together, then the open one through its session. */
export async function landInScopes(
  lands: LandsInScopes,
  asked: ReadonlyMap<string, ScopeCommands>,
  barrier = 'shell.acrossBarrier',
): Promise<LandedInScopes> {
  const { scope, scopes, writable, manages, onTreeChanged } = lands
  const closed = manages ? undefined : [...asked.keys()].find((path) => !writable(path))
  if (closed !== undefined) return readOnly(closed)

  // Tried before anything is written, so that a refusal leaves every scope as it is.
  const tried = openStep(lands, asked)
  if ('reason' in tried) return tried

  let work: WorkedOut = { steps: new Map(), before: new Map() }
  const others = [...asked.keys()].filter((path) => path !== scope)
  const writeIn = (store: ScopeRepository, paths: readonly string[]) =>
    changeScopes(store, paths, (read) => {
      work = workOut(lands, read, asked)
      return new Map(Array.from(work.steps, ([path, command]) => [path, [command]]))
    })
  // Another try would land this half alone: whoever asked is told, and asks for the whole again.
  const write = (store: ScopeRepository) => writeIn(asked.has(scope) ? store : scopes, others)
  const writeAll = async () => {
    const isWritten = (await writeIn(repositoryBeneath(scopes), [...asked.keys()])) && !work.stopped
    if (isWritten) onTreeChanged?.()
    return isWritten === true
  }
  const ownCommand = () => {
    const step = openStep(lands, asked)
    return 'reason' in step ? undefined : step.command
  }
  try {
    if (!(await writeOthers(lands, write, ownCommand, writeAll))) return await goneIn(scopes, others)
  } catch (cause) {
    if (!(cause instanceof ShellError)) throw cause
    return refusedBy(cause)
  }
  const { steps, stopped } = work
  if (stopped) return stopped
  const written = [...steps.keys()]
  if (written.length > 0) onTreeChanged?.()

  // The session may have moved on while the others were written.
  const now = openStep(lands, asked)
  const own = 'reason' in now ? 'refused' : now.command
  const landed = await landOpenScope(lands, own, work, barrier)
  if (!landed.ok) {
    if (written.length > 0) onTreeChanged?.()
    return landed
  }
  if (landed.changed.length === 0) return { ok: false, reason: 'unchanged' }
  return { ...landed, ...rolesMoved([...steps.values(), ...(typeof own === 'object' ? [own] : [])]) }
}

interface WorkedOut extends WrittenBefore {
  /** Why none of the scopes is written. */
  readonly stopped?: Stop
}

function workOut(
  lands: LandsInScopes,
  before: ReadonlyMap<string, ScopeSnapshot>,
  asked: ReadonlyMap<string, ScopeCommands>,
): WorkedOut {
  const steps = new Map<string, Command>()
  for (const [path, { model }] of before) {
    const step = stepOf(lands, path, fromArrays(model), asked.get(path)!)
    if ('reason' in step) return { steps: new Map(), before, stopped: step }
    if (step.command) steps.set(path, step.command)
  }
  return { steps, before }
}

const readOnly = (scope: string): Stop => ({ ok: false, reason: 'shell.scopeReadOnly', scope })

interface Step {
  /** Nothing where nothing is to be done. */
  readonly command?: Command | undefined
}

function openStep(lands: LandsInScopes, asked: ReadonlyMap<string, ScopeCommands>): Step | Stop {
  const commands = asked.get(lands.scope)
  if (!commands) return {}
  const model = lands.session.indexed()
  const step = stepOf(lands, lands.scope, model, commands)
  if ('reason' in step || !step.command) return step
  const answer = apply(model, step.command, { guarded: true })
  return answer.ok ? step : { ok: false, reason: answer.reason }
}

function stepOf(
  { writable, manages, origin }: LandsInScopes,
  path: string,
  model: Model,
  asked: ScopeCommands,
): Step | Stop {
  const commands = stillMeant(model, typeof asked === 'function' ? asked(model) : asked)
  if (commands.length === 0) return {}
  if (!writable(path) && !(manages && onlyPeopleIn(model, commands, manages))) return readOnly(path)
  return { command: oneCommand(commands, given({ origin })) }
}
