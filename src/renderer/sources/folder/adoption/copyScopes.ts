import { drawingPictureAddresses } from '#renderer/model/drawings/drawingViews.ts'
import { madeAt } from '#renderer/model/repositories/changeScopes.ts'
import { landAt } from '#renderer/model/repositories/placeTogether.ts'
import {
  contentOf,
  holdsWorkBeyondItsName,
  nodesOf,
  snapshotOf,
} from '#renderer/model/repositories/readScopes.ts'
import type { Repositories, ScopeNode, ScopeState } from '#renderer/model/repositories/repositories.ts'
import { isScopeMoved } from '#renderer/model/repositories/scopeWork.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { copyPeople, copySettings, nameThePerson } from './copyBeside.ts'
import { type CopyCounts, copyCountsOf, sumOf } from './copyCounts.ts'
import { differencesBetween, holdsNothing, picturesDiffer } from './scopeDifferences.ts'
import { nodesByAddress } from './surveyCopy.ts'

interface CopyFailure {
  readonly what: 'read' | 'scope' | 'people' | 'settings'
  readonly cause: unknown
  readonly address?: string
}

/** What became of a copy. Scopes are named by their addresses. */
export interface CopyTally {
  /** Brought, and read back equal. */
  scopes: number
  /** The folder held them equal. */
  already: number
  /** Left as the folder has them. */
  kept: number
  failed: number
  unread: number
  /** Not copied, because they were unread or failed. */
  readonly missed: string[]
  /** Somebody changed them in the folder during the copy. */
  readonly meanwhile: string[]
  readonly differs: string[]
  readonly unlike: { readonly address: string; readonly lists: readonly string[] }[]
  /** The folder's own name stayed. */
  readonly namesKept: string[]
  counts: CopyCounts
  readonly failures: CopyFailure[]
  /** The browser keeps a history of these scopes, which is not copied. */
  historyStays: boolean
  stopped?: { readonly left: number }
}

export interface CopyProgress {
  readonly phase: 'copying' | 'checking'
  readonly done: number
  readonly total: number
  readonly address: string
  readonly name: string
}

interface CopyOptions {
  readonly signal?: AbortSignal
  readonly onProgress?: (progress: CopyProgress) => void
  /** The folder as the next opening will see it. */
  readonly check?: Repositories
}

/** A scope that the folder should now hold like the browser does. */
interface Copied {
  readonly node: ScopeNode
  readonly isBrought: boolean
  readonly hasOwnName: boolean
}

/** Copies every scope into a folder and reads it back. It changes nothing in the browser, and no other work there. */
export async function copyScopes(
  from: Repositories,
  into: Repositories,
  { signal, onProgress = () => {}, check = into }: CopyOptions = {},
): Promise<CopyTally> {
  const { root, unreadable = [] } = await from.scopes.tree()
  const nodes = nodesOf(root)
  const tally = emptyTally(unreadable)
  tally.historyStays = await hasHistory(from, nodes)
  const held = await nodesByAddress(into)

  const copied: Copied[] = []
  for (const [done, node] of nodes.entries()) {
    if (signal?.aborted) {
      tally.stopped = { left: nodes.length - done }
      break
    }
    const { address, name } = node
    onProgress({ phase: 'copying', done, total: nodes.length, address, name })
    const state = await stateToCopy(from, node, tally)
    if (!state) continue
    try {
      const landed = await copyOne({ from, into, tally }, node, state, held.get(address))
      if (landed) copied.push(landed)
    } catch (cause) {
      if (isScopeMoved(cause)) {
        tally.kept += 1
        tally.meanwhile.push(address)
      } else {
        fail(tally, address, cause)
      }
    }
  }

  await checkAll(from, check, copied, tally, onProgress)
  if (!tally.stopped) await copyBeside(from, into, tally)
  return tally
}

const emptyTally = (unreadable: readonly string[]): CopyTally => ({
  scopes: 0,
  already: 0,
  kept: 0,
  failed: 0,
  unread: unreadable.length,
  missed: [...unreadable],
  meanwhile: [],
  differs: [],
  unlike: [],
  namesKept: [],
  counts: {},
  failures: [],
  historyStays: false,
})

function fail(tally: CopyTally, address: string, cause: unknown) {
  tally.failed += 1
  tally.missed.push(address)
  tally.failures.push({ what: 'scope', cause, address })
}

async function hasHistory({ history }: Repositories, nodes: readonly ScopeNode[]): Promise<boolean> {
  const page = await history.entries({ scopes: nodes.map(({ id }) => id), limit: 1 }).catch(() => undefined)
  return (page?.entries.length ?? 0) > 0
}

/** Nothing for a scope without work, and for one that does not read whole: the latter is told of. */
async function stateToCopy(
  { scopes }: Repositories,
  node: ScopeNode,
  tally: CopyTally,
): Promise<ScopeState | undefined> {
  const { address } = node
  const unread = () => {
    tally.unread += 1
    tally.missed.push(address)
    return undefined
  }
  try {
    const state = await scopes.state(node.id)
    if (!state) throw new ShellError('shell.scopeGone')
    if (state.unreadable?.length || state.later) return unread()
    return holdsWorkBeyondItsName(state, node) ? state : undefined
  } catch (cause) {
    tally.failures.push({ what: 'read', cause, address })
    return unread()
  }
}

interface Copying {
  readonly from: Repositories
  readonly into: Repositories
  readonly tally: CopyTally
}

/** Answers what is to be read back; nothing where the folder's scope was left alone. */
async function copyOne(
  copying: Copying,
  node: ScopeNode,
  state: ScopeState,
  held: ScopeNode | undefined,
): Promise<Copied | undefined> {
  const { from, into, tally } = copying
  const { address } = node
  const there = held && (await into.scopes.state(held.id))
  if (there && differencesBetween(state, there).length === 0) {
    const lists = await picturesDiffer({ images: from.images, state }, { images: into.images, state: there })
    if (lists.includes('images')) {
      tally.unlike.push({ address, lists })
      return undefined
    }
    if (lists.length > 0) await bring(copying, state, held, there)
    return { node, isBrought: lists.length > 0, hasOwnName: false }
  }
  if (there && !holdsNothing(there, state)) {
    tally.kept += 1
    tally.differs.push(address)
    return undefined
  }

  const isNamed = held !== undefined && !held.unnamed && held.name.trim() !== ''
  const hasOwnName = isNamed && held.name !== state.model.name
  const id = await bring(copying, state, held, there, hasOwnName ? held.name : undefined)
  if (hasOwnName) tally.namesKept.push(address)
  await copySettings(from, into, { scope: [state.id, id] }).catch((cause: unknown) =>
    tally.failures.push({ what: 'settings', cause, address }),
  )
  return { node, isBrought: true, hasOwnName }
}

/** Lands a scope with its pictures where nobody has changed the place since it was compared. */
async function bring(
  { from, into }: Copying,
  state: ScopeState,
  held: ScopeNode | undefined,
  there: ScopeState | undefined,
  name = state.model.name,
): Promise<string> {
  const { id, address, images, kind } = state
  const pictures = []
  for (const image of images) {
    const picture = await from.images.bytes(id, image.name)
    if (picture) pictures.push({ name: image.name, bytes: picture.bytes })
  }
  const drawings = []
  for (const drawn of new Set(drawingPictureAddresses(state.model.diagrams))) {
    const picture = await from.images.bytesAt(id, drawn)
    if (picture) drawings.push(picture.bytes)
  }
  const content = contentOf(snapshotOf({ ...state, model: { ...state.model, name } }))
  const place = held
    ? { id: held.id }
    : await madeAt(into.scopes, address, { name, ...(kind !== undefined && { kind }) }, { awaitsWork: true })
  const checked = there ? { revision: there.revision } : {}
  await landAt(into, [{ address, content, pictures, drawings, checked }], [place])
  return place.id
}

async function checkAll(
  from: Repositories,
  check: Repositories,
  copied: readonly Copied[],
  tally: CopyTally,
  onProgress: (progress: CopyProgress) => void,
): Promise<void> {
  const held = copied.length > 0 ? await nodesByAddress(check) : new Map<string, ScopeNode>()
  for (const [done, { node, isBrought, hasOwnName }] of copied.entries()) {
    const { address, name } = node
    onProgress({ phase: 'checking', done, total: copied.length, address, name })
    try {
      const there = held.get(address)
      const [state, back] = [await from.scopes.state(node.id), there && (await check.scopes.state(there.id))]
      if (!state || !back) throw new Error('it did not read back')
      const lists = [
        ...differencesBetween(state, back, { ignoreName: hasOwnName }),
        ...(await picturesDiffer({ images: from.images, state }, { images: check.images, state: back })),
      ]
      if (lists.length > 0) {
        tally.unlike.push({ address, lists: [...new Set(lists)] })
        continue
      }
      tally[isBrought ? 'scopes' : 'already'] += 1
      tally.counts = sumOf(tally.counts, copyCountsOf(state))
    } catch (cause) {
      fail(tally, address, cause)
    }
  }
}

async function copyBeside(from: Repositories, into: Repositories, tally: CopyTally): Promise<void> {
  const failed = (what: CopyFailure['what']) => (cause: unknown) => void tally.failures.push({ what, cause })
  const people = await copyPeople(from.people, into.people).catch(failed('people'))
  if (people) tally.counts = sumOf(tally.counts, { people })
  await copySettings(from, into, 'organisation').catch(failed('settings'))
  await nameThePerson(from, into).catch(failed('settings'))
}
