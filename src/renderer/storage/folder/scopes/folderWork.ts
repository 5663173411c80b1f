import type { CarriedPeople } from '#renderer/model/repositories/interchange.ts'
import type { Applied, Refused } from '#renderer/model/repositories/repositories.ts'
import { isRefused, type ScopeWork } from '#renderer/model/repositories/scopeWork.ts'
import type { ScopeContent } from '#renderer/model/scopes/scopeContent.ts'
import { applySteps, partlyReadRefusal, putBackOf, type Step } from '#renderer/model/scopes/scopeSteps.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { FolderSnapshot } from '../../folderFormat/folderSnapshot.ts'
import { namesInDocuments } from '../../folderFormat/records/namesInDocuments.ts'
import { newSteps } from '../../transactions/newSteps.ts'
import { LIBRARY_KEY, type PictureLibrary, pictureFiles } from '../pictures/libraryFromRows.ts'
import {
  bytesMissing,
  drawnIn,
  nextLibrary,
  PictureLanding,
  type PicturesToLand,
  startOf,
} from '../pictures/pictureLanding.ts'
import type { PictureStaging } from '../pictures/pictureStaging.ts'
import type { FolderRead, FolderScopes } from './folderScopes.ts'
import { ID_KEY } from './scopeIdentity.ts'
import type { StepMemory } from './stepMemory.ts'

/** What landing a work takes, the same for the life of an opening. */
export interface FolderLanding {
  readonly tree: FolderScopes
  readonly memory: StepMemory
  readonly staging: PictureStaging
}

/** The new steps of a work for one scope. */
interface Run {
  readonly read: FolderRead
  readonly steps: Step[]
  /** Puts back whole a scope that read only in part. */
  readonly whole: boolean
}

interface Planned extends Run, PicturesToLand {
  readonly snapshot: FolderSnapshot
}

/** Lands all of a work or nothing. To be called in the folder's turn. */
export async function landFolderWork(
  landing: FolderLanding,
  work: readonly ScopeWork[],
  people?: CarriedPeople,
): Promise<Applied | Refused> {
  const { tree, memory } = landing
  const runs = await runsOf(landing, work)
  if (isRefused(runs)) return runs
  const planned = await plansOf(landing, runs)
  if (isRefused(planned)) return planned

  const copies = await write(landing, planned, people)
  if (isRefused(copies)) return copies
  for (const { read } of planned) {
    const { id, address } = read.node
    if (tree.awaited.has(id)) tree.nowAt(id, address)
  }
  await memory.remember(work.flatMap(({ scope, steps }) => steps.map(({ stepId }) => ({ stepId, scope }))))

  const revisions = new Map<string, string>()
  for (const id of new Set(work.map(({ scope }) => scope))) {
    revisions.set(id, (await tree.read(id))?.state.revision ?? '')
  }
  return {
    revisions: work.map(({ scope }) => revisions.get(scope)!),
    ...(copies.length > 0 && { setAside: copies }),
  }
}

/** Sorts a work by scope and leaves out what landed before. */
async function runsOf({ tree, memory }: FolderLanding, work: readonly ScopeWork[]): Promise<Run[] | Refused> {
  const reads = new Map<string, FolderRead | undefined>()
  const readOnce = async (id: string) => {
    if (!reads.has(id)) reads.set(id, await tree.read(id))
    return reads.get(id)
  }
  const newIn = newSteps(async (stepId) => {
    const place = await memory.where(stepId)
    if (place === undefined || typeof place === 'string') return place
    const isThere = place.expected === undefined || (await readOnce(place.scope))?.stored === place.expected
    return isThere ? place.scope : undefined
  })

  const runs = new Map<string, Run>()
  for (const each of work) {
    const { scope, expects } = each
    const read = await readOnce(scope)
    if (!read) return goneOrAway(tree, scope)
    await memory.promote(scope, read.stored)

    const fresh = await newIn(each)
    if (isRefused(fresh)) return fresh
    if (fresh.length === 0) continue

    const { state } = read
    const isPart = state.unreadable !== undefined
    const refused = isPart && !runs.has(scope) && partlyReadRefusal({ later: state.later }, fresh)
    if (refused) return { refused, scope }
    if (expects !== undefined && expects !== state.revision) return { refused: 'shell.scopeMoved', scope }

    const run = runs.get(scope) ?? { read, steps: [], whole: isPart && putBackOf(fresh) !== undefined }
    run.steps.push(...fresh)
    runs.set(scope, run)
  }
  return [...runs.values()]
}

/** A folder that is away may come back, and the work with it; what was removed takes no more. */
async function goneOrAway(tree: FolderScopes, scope: string): Promise<Refused> {
  const why = await tree.whyMissing(scope)
  if (why.key !== 'shell.scopeGone') throw why
  return { refused: why.key, scope }
}

/** What each run leaves of its scope; runs that leave it as it is are none. */
async function plansOf({ tree, staging }: FolderLanding, runs: readonly Run[]): Promise<Planned[] | Refused> {
  const planned: Planned[] = []
  for (const run of runs) {
    const { read, steps, whole } = run
    const scope = read.node.id
    const applied = applySteps(startOf(read, steps), steps)
    if (!applied.ok) return { refused: applied.refused, scope, stepId: applied.stepId }

    const { content, changed: isChanged } = applied
    const missing = bytesMissing(read, staging, content.images, steps)
    if (missing) return { refused: 'shell.imageBytesGone', scope, ...missing }
    const drawn = drawnIn(content)
    const isDue = isChanged || whole || tree.awaited.has(scope)
    if (!isDue && !(await new PictureLanding(tree, staging).waits({ read, drawn }))) continue

    const library = nextLibrary(read.library, content.images)
    planned.push({ ...run, library, drawn, snapshot: snapshotFor(read, content, library) })
  }
  return planned
}

/** Why a store writes none of the scopes that it was given. */
const BEFORE_ANY_WRITE = ['folder.unreadInTheWay', 'shell.scopeMoved']

async function write(
  { tree, memory, staging }: FolderLanding,
  planned: readonly Planned[],
  people: CarriedPeople | undefined,
): Promise<readonly string[] | Refused> {
  if (planned.length === 0) return []

  const pictures = new PictureLanding(tree, staging)
  const refused = await bringAllIn(pictures, planned)
  if (refused) return refused
  const leaving = await Promise.all(planned.map((plan) => pictures.leaving(plan)))
  try {
    return await tree.store.saveTogether(
      planned.map(({ snapshot: scope, read, whole }) => ({
        scope,
        whole,
        expects: read.stored,
        isNew: read.stored === undefined,
      })),
      {
        // After a stop, the scope's revision tells whether these steps landed.
        begins: (revisions) =>
          memory.pend(
            planned.flatMap(({ steps, read }, at) =>
              steps.map(({ stepId }) => ({ stepId, scope: read.node.id, expected: revisions[at]! })),
            ),
          ),
        leaving: {
          files: leaving.flat(),
          async letGo() {
            for (const plan of planned) await pictures.sweep(plan)
          },
        },
        people,
      },
    )
  } catch (cause) {
    // Any other failure may have come half-way: the pictures then stay for the rows that have landed.
    if (!(cause instanceof ShellError) || !BEFORE_ANY_WRITE.includes(cause.key)) throw cause
    await pictures.putBack()
    if (cause.key !== 'shell.scopeMoved') throw cause
    const moved = planned.find(({ snapshot }) => snapshot.path === cause.params?.path) ?? planned[0]!
    return { refused: cause.key, scope: moved.read.node.id }
  }
}

async function bringAllIn(
  pictures: PictureLanding,
  planned: readonly Planned[],
): Promise<Refused | undefined> {
  try {
    for (const plan of planned) {
      const refused = await pictures.bringIn(plan)
      if (!refused) continue
      await pictures.putBack()
      return refused
    }
    return undefined
  } catch (cause) {
    await pictures.putBack()
    throw cause
  }
}

/** The scope as its folder is to hold it, with the files of pictures where the app says their names. */
function snapshotFor(read: FolderRead, content: ScopeContent, library: PictureLibrary): FolderSnapshot {
  const { node, snapshot } = read
  const { model, images: _images, activeDiagramId = '', logoLibrary = [], ...description } = content
  const { [LIBRARY_KEY]: _rows, ...carried } = snapshot?.carried ?? {}
  const rows = library.map(({ entry, file }) => ({ ...entry, ...(file !== entry.name && { file }) }))
  return {
    ...description,
    path: node.address,
    model: namesInDocuments(model, pictureFiles(library, read.library).fileOf),
    activeDiagramId,
    logoLibrary,
    ...(snapshot?.unread && { unread: snapshot.unread }),
    carried: { ...carried, [ID_KEY]: node.id, ...(rows.length > 0 && { [LIBRARY_KEY]: rows }) },
  }
}
