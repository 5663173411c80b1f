import { ShellError } from '#shared/words/shellError.ts'

import { apply } from '../allCommands/applyCommand.ts'
import { commandOver } from '../allCommands/commandOver.ts'
import { saidBy } from '../allCommands/replaced.ts'
import type { Command } from '../commands/command.ts'
import { fromArrays, type Model } from '../kinds/workingModel.ts'
import { stepsSummary } from '../refusedWrites/stepsSummary.ts'
import { changeScopes } from './changeScopes.ts'
import { countWrite } from './countWrite.ts'
import type { ScopeSnapshot } from './readScopes.ts'
import { tagRefusal } from './refusalTags.ts'
import type { ScopeRepository } from './repositories.ts'
import { isRefused, type ScopeWork, stepOf } from './scopeWork.ts'
import { repositoryBeneath, storeBehind } from './watchRepositories.ts'
import { withApply } from './withApply.ts'

/** The session of the scope that is open, as changes over several scopes reach it. */
export interface OpenModel {
  indexed(): Model
  /** Nothing when the command was refused. */
  dispatch(command: Command): unknown
}

export interface OpenScopeWrites {
  /** Where the open scope lies. */
  readonly scope: string
  /** By this the open scope is written from beside its session. */
  id?(): string | undefined
  readonly session: OpenModel
  /** Holds for the next page what is not written, and writes it. Fails where the scope could not be written. */
  save(): Promise<unknown>
  /** Holds a change for the next page, which lands the missing part of it. Answers what forgets it. */
  holdAcross?(others: readonly ScopeWork[], own: Command): Promise<() => void>
  /** Every change travels as it is made, so nothing waits to be saved. */
  readonly published?: boolean | undefined
}

const GONE_WITHIN_MS = 1000

/**
 * Writes what the other scopes get of a change, before the open one has its part. The whole is held meanwhile: were the
 * page to go in between, a record that moves would stand in both scopes, or in neither. So it would where a server goes
 * before it has answered: then the whole is kept for another try. `anew` makes it where the scopes have changed since.
 */
export async function writeOthers<Outcome>(
  { id, scopes, save, holdAcross, published }: OpenScopeWrites & { readonly scopes: ScopeRepository },
  write: (store: ScopeRepository) => Promise<Outcome>,
  own: () => Command | undefined,
  anew: () => Promise<boolean> = async () => false,
): Promise<Outcome> {
  const beneath = repositoryBeneath(scopes)
  if (!holdAcross) return countWrite(scopes, write(beneath))
  let forget = () => {}
  let whole: readonly ScopeWork[] = []
  const holding = withApply(beneath, async (work, how) => {
    forget()
    const command = own()
    if (command) forget = await holdAcross(work, command)
    const open = id?.()
    whole = command && open !== undefined ? [...work, { scope: open, steps: [stepOf(command)] }] : []
    return beneath.apply(work, how)
  })
  try {
    const outcome = await countWrite(scopes, write(holding))
    // By then the open scope has its part, for whoever called gives it that before they wait for anything.
    setTimeout(() => void forgetOnceWritten())
    return outcome
  } catch (cause) {
    const isUnanswered = published && whole.length > 0 && !(cause instanceof ShellError)
    const refused = isUnanswered ? storeBehind(scopes)?.add({ cause, ...refusedWhole() }) : undefined
    // A page that goes still hears its request to a server fail, which may have landed there.
    if (refused === undefined) setTimeout(forget, GONE_WITHIN_MS)
    else tagRefusal(cause, refused)
    throw cause
  }

  /** What the session of the open scope holds reaches the disk late, so that a power cut would take its part away. */
  async function forgetOnceWritten() {
    if (!published) await save().catch(() => {})
    forget()
  }

  function refusedWhole() {
    return {
      summary: stepsSummary(whole.flatMap(({ steps }) => steps.map(({ command }) => command))),
      async retry() {
        // What has landed of it lands only once.
        return !isRefused(await beneath.apply(whole)) || anew()
      },
      ended: () => forget(),
    }
  }
}

export interface OpenScopeLanded {
  readonly ok: true
  /** The paths written, that of the open scope last. */
  readonly changed: readonly string[]
  /** The open scope is changed, and not yet written. */
  readonly unsaved?: true
}

export type NotLanded =
  | { readonly ok: false; readonly reason: 'shell.scopeMoved' }
  /** The scopes that could not be put back. */
  | { readonly ok: false; readonly reason: 'partial'; readonly changed: readonly string[] }

/** The steps that other scopes were written by, with these scopes as they were before. */
export interface WrittenBefore {
  readonly steps: ReadonlyMap<string, Command>
  readonly before: ReadonlyMap<string, ScopeSnapshot>
}

/**
 * Lands the open scope's part of a change after that of the others. Undo would take back this part alone, so it is
 * refused there with the text of `barrier`. Where the part is refused by now, the others give back theirs: half a move
 * would leave a record in both scopes, or in neither.
 */
export async function landOpenScope(
  lands: OpenScopeWrites & { readonly scopes: ScopeRepository },
  own: Command | 'refused' | undefined,
  others: WrittenBefore,
  barrier: string,
): Promise<NotLanded | OpenScopeLanded> {
  const { scope, scopes, session, save, published } = lands
  const written = [...others.steps.keys()]
  if (!own) return { ok: true, changed: written }
  const isAlone = written.length === 0
  const isMade = own !== 'refused' && session.dispatch(isAlone ? own : { ...own, barrier }) !== undefined
  if (!isMade) return putBack(scopes, others)
  const changed = [...written, scope]
  if (isAlone || published) return { ok: true, changed }
  try {
    await save()
    return { ok: true, changed }
  } catch {
    // The saving tells the person itself, and tries again.
    return { ok: true, changed, unsaved: true }
  }
}

async function putBack(scopes: ScopeRepository, { steps, before }: WrittenBefore): Promise<NotLanded> {
  const paths = [...steps.keys()]
  const inverses = paths.map((path) => {
    const step = steps.get(path)!
    const answer = apply(fromArrays(before.get(path)!.model), step)
    if (!answer.ok) throw new Error(`a step that was written does not apply (${answer.reason})`)
    return { path, inverse: answer.inverse, replaced: saidBy([step]) }
  })
  // The person is asked to write the rest instead: a later try would then take away what has landed whole.
  const write = changeScopes(repositoryBeneath(scopes), paths, (read) => {
    // Others may have added to the same lists since.
    const over = inverses.map(({ path, inverse, replaced }): [string, readonly Command[]] => [
      path,
      [commandOver(inverse, replaced, fromArrays(read.get(path)!.model)).command],
    ])
    return new Map(over)
  })
  const isBack = await countWrite(scopes, write).catch(() => undefined)
  return isBack ? { ok: false, reason: 'shell.scopeMoved' } : { ok: false, reason: 'partial', changed: paths }
}
