import { ShellError } from '#shared/words/shellError.ts'

import { apply } from '../allCommands/applyCommand.ts'
import type { Command } from '../commands/command.ts'
import { fromArrays, type Model } from '../kinds/workingModel.ts'
import { same } from '../lists/sameData.ts'
import { analysisIn, type AnalysisLists, stepFor } from './analysisLists.ts'
import { bringPictures, type OpenLibrary } from './bringPictures.ts'
import { changeScopes, goneIn } from './changeScopes.ts'
import {
  landOpenScope,
  type OpenModel,
  type OpenScopeLanded,
  type OpenScopeWrites,
  writeOthers,
} from './openScope.ts'
import { readScopes, type ScopeSnapshot } from './readScopes.ts'
import { refusedBy } from './refusalTags.ts'
import type { ScopeRepository } from './repositories.ts'

/** Given the lists of every scope read, by path: those of each scope that changes, or a word that refuses. */
export type AnalysisChange = (
  read: ReadonlyMap<string, AnalysisLists>,
) => ReadonlyMap<string, AnalysisLists> | { readonly refused: string } | undefined

/** "readOnly", "unchanged", "gone", "refused", "partial", or the text key of a refusal. */
interface LandingRefused {
  readonly ok: false
  readonly reason: string
  /** Why the change itself would not be made. */
  readonly refused?: string
  /** The scope that stood in the way. */
  readonly scope?: string
  /** The scopes that were written all the same. */
  readonly changed?: readonly string[]
}

export interface LandsAnalysis extends OpenScopeWrites {
  readonly scopes: ScopeRepository
  writable(path: string): boolean
  readonly origin?: 'agent' | undefined
  /** Absent where texts go without the pictures that they show. */
  readonly pictures?: OpenLibrary | undefined
  /** How long to wait until a published write has come back to the open scope. */
  readonly echoWithinMs?: number | undefined
}

export type LandedAnalysis = LandingRefused | OpenScopeLanded

interface WorkedOut {
  readonly steps: ReadonlyMap<string, Command>
  /** The step that goes through the session of the open scope. */
  readonly open?: Command | undefined
}

const ECHO_WITHIN_MS = 5000

/**
 * Changes the analysis of several scopes. The others are written together, then the open one through its session;
 * where work is published, the open scope is written with them and hears of it as of anybody's change.
 */
export async function landAnalysis(
  lands: LandsAnalysis,
  paths: readonly string[],
  change: AnalysisChange,
): Promise<LandedAnalysis> {
  const { scope, scopes, session, published, echoWithinMs = ECHO_WITHIN_MS } = lands
  const isTogether = published === true && paths.includes(scope)
  if (isTogether) await scopes.settle?.(scope)
  const before = session.indexed()

  let answer: LandingRefused | WorkedOut = { ok: false, reason: 'unchanged' }
  let read: ReadonlyMap<string, ScopeSnapshot> = new Map()
  let openModel = before
  const apart = paths.filter((path) => isTogether || path !== scope)
  // Another try would land this half alone: whoever asked is told, and asks for the whole again.
  const write = async (store: ScopeRepository) => {
    await picturesFirst(lands, { paths, apart }, change)
    return changeScopes(store, apart, (found) => {
      read = found
      openModel = session.indexed()
      answer = workOut(lands, paths, found, change)
      const steps = 'steps' in answer ? [...answer.steps] : []
      return new Map(steps.map(([path, command]) => [path, [command]]))
    })
  }
  try {
    const own = () => ('steps' in answer ? answer.open : undefined)
    if (!(await writeOthers(lands, write, own))) return await goneIn(scopes, apart)
  } catch (cause) {
    const refusal = landingRefused(cause)
    if (refusal) return refusal
    throw cause
  }

  const worked = answer as LandingRefused | WorkedOut
  if (!('steps' in worked)) return worked
  const written = [...worked.steps.keys()]
  if (isTogether && written.includes(scope)) await echoOf(session, before, echoWithinMs)
  // The session may have moved on while the others were written, and what they got must still be the other half.
  const isStale = worked.open !== undefined && session.indexed() !== openModel
  const own = isStale ? workOut(lands, paths, read, change) : worked
  const isWhole = 'steps' in own && same(own.steps, worked.steps)
  const others = { steps: worked.steps, before: read }
  return landOpenScope(lands, isWhole ? own.open : 'refused', others, 'shell.acrossBarrier')
}

/** Where the change is refused nothing is brought, and its landing says why. */
async function picturesFirst(
  { pictures, ...lands }: LandsAnalysis,
  { paths, apart }: { readonly paths: readonly string[]; readonly apart: readonly string[] },
  change: AnalysisChange,
): Promise<void> {
  if (!pictures) return
  const { scope, scopes } = lands
  const found = (await readScopes(scopes, apart)).flatMap((each) => each ?? [])
  if (found.length < apart.length) return
  const worked = workOut(lands, paths, new Map(found.map((each) => [each.path, each])), change)
  if (!('steps' in worked)) return
  const { steps, open } = worked
  await bringPictures({ scope, scopes, pictures }, found, open ? new Map([...steps, [scope, open]]) : steps)
}

function workOut(
  { scope, session, writable, origin }: LandsAnalysis,
  paths: readonly string[],
  read: ReadonlyMap<string, ScopeSnapshot>,
  change: AnalysisChange,
): LandingRefused | WorkedOut {
  const models = new Map<string, Model>(Array.from(read, ([path, { model }]) => [path, fromArrays(model)]))
  const isOpenApart = paths.includes(scope) && !read.has(scope)
  if (isOpenApart) models.set(scope, session.indexed())

  const next = change(new Map(Array.from(models, ([path, model]) => [path, analysisIn(model)])))
  if (!next) return { ok: false, reason: 'unchanged' }
  if ('refused' in next) return { ok: false, reason: 'refused', refused: next.refused }

  const steps = new Map<string, Command>()
  for (const [path, work] of next) {
    const model = models.get(path)
    if (!model) throw new Error(`a change answered a scope that it had not asked for (${path})`)
    const step = stepFor(model, work)
    if (!step) continue
    if (!writable(path)) return { ok: false, reason: 'shell.scopeReadOnly', scope: path }
    steps.set(path, origin ? { ...step, origin } : step)
  }
  if (steps.size === 0) return { ok: false, reason: 'unchanged' }
  if (!isOpenApart) return { steps }

  const open = steps.get(scope)
  steps.delete(scope)
  // Tried before anything is written, so that a refusal leaves every scope as it is.
  const tried = open && apply(session.indexed(), open, { guarded: true })
  return tried?.ok === false ? { ok: false, reason: tried.reason } : { steps, open }
}

/** What a failed write answers, where the failure is a refusal that a person can understand. */
function landingRefused(cause: unknown): LandingRefused | undefined {
  if (!(cause instanceof ShellError)) return undefined
  const { key } = cause
  if (key === 'shell.scopeGone') return refusedBy(cause, 'gone')
  const isRefusal = key === 'shell.scopeMoved' || key === 'shell.scopeReadOnly' || key.startsWith('command.')
  return isRefusal ? refusedBy(cause) : undefined
}

const ECHO_LOOKS_MS = 25

/** Waits until the session has heard of the write, or has had its time. */
async function echoOf(session: OpenModel, before: Model, withinMs: number): Promise<void> {
  const end = Date.now() + withinMs
  while (session.indexed() === before && Date.now() < end) {
    await new Promise((resolve) => setTimeout(resolve, ECHO_LOOKS_MS))
  }
}
