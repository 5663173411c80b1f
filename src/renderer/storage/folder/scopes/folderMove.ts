import { scopeFilePath } from '#renderer/model/kinds/scopePaths.ts'
import { landed, scopeMoved, type ScopeWork, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { readdressScope } from '#renderer/model/scopes/carryAddresses.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { jsonRecordIn } from '../../folderFormat/jsonIn.ts'
import { SCOPE_FILE } from '../../folderFormat/layout.ts'
import { type DirectoryHandleLike, type FileData, freshly } from '../handles/directoryHandle.ts'
import { bytesAt, filesUnder, folderAt, removeAt, stampOf, textAt, writeAt } from '../handles/folderFiles.ts'
import type { BegunMove } from '../opening/folderOpening.ts'
import { isSameFile } from './filesAsTheyStand.ts'
import type { FolderScopes } from './folderScopes.ts'
import { type FolderLanding, landFolderWork } from './folderWork.ts'
import { ID_KEY } from './scopeIdentity.ts'
import type { FolderNode } from './scopeState.ts'

/** Carries the folder of a scope, with all it holds, to a place where nothing is. */
export async function carryFolder(
  tree: FolderScopes,
  from: string,
  to: string,
  moving: readonly FolderNode[],
): Promise<void> {
  // Such a scope is known by its place alone, and would be another one at the next.
  for (const { id, address } of moving.filter((scope) => scope.header[ID_KEY] !== scope.id)) {
    const path = scopeFilePath(address, SCOPE_FILE)
    const header = jsonRecordIn((await textAt(tree.root, path)) ?? '')
    if (header) await writeAt(tree.root, path, stableJson({ ...header, [ID_KEY]: id }))
  }
  if (!(await renamed(tree, from, to))) await copied(tree, from, to)
  for (const { address } of moving) await tree.pictures.forget(address)
}

/**
 * Ends a move whose page went on the way: of two folders the one goes of which all stands in the other too. Answers
 * whether the scope has moved.
 */
export async function finishMove(root: DirectoryHandleLike, { from, to }: BegunMove): Promise<boolean> {
  const now = freshly(root)
  if (await standsIn(now, to, from)) await removeAt(now, to, true)
  else if (await standsIn(now, from, to)) await removeAt(now, from, true)
  return !(await folderAt(now, from)) && (await folderAt(now, to)) !== undefined
}

async function standsIn(root: DirectoryHandleLike, path: string, other: string): Promise<boolean> {
  if (!(await folderAt(root, path)) || !(await folderAt(root, other))) return false
  for (const { path: file } of await filesIn(root, path)) {
    const [one, twin] = await Promise.all([path, other].map((folder) => bytesAt(root, `${folder}/${file}`)))
    // A copy begins as an empty file.
    const isTwin =
      one && twin && (one.length === 0 || isSameFile({ path, bytes: one }, { path, bytes: twin }))
    if (!isTwin) return false
  }
  return true
}

/**
 * Has the scopes name a moved one where it is now, so that the move's entry in the history holds that too. Those that
 * did not read whole are left for later.
 */
export async function carryReferences(
  landing: FolderLanding,
  naming: readonly Pick<FolderNode, 'id'>[],
  { from, to }: Record<'from' | 'to', string>,
): Promise<void> {
  const work: ScopeWork[] = []
  for (const { id: scope } of naming) {
    const state = (await landing.tree.read(scope))?.state
    if (!state || state.unreadable) continue
    const steps = readdressScope(state, from.normalize('NFC'), to).map((command) => stepOf(command))
    work.push({ scope, steps, expects: state.revision })
  }
  landed(await landFolderWork(landing, work))
}

async function renamed({ root, diagnostics }: FolderScopes, from: string, to: string): Promise<boolean> {
  try {
    await root.moveEntry?.(from, to)
    return root.moveEntry !== undefined
  } catch (cause) {
    // The host says no to the move itself, so a copy must not go around it.
    if (cause instanceof ShellError && cause.key === 'shell.pathRefused') throw cause
    const message = 'a scope could not be moved as one rename'
    diagnostics.report({ level: 'warn', where: 'folder', message, cause })
    return false
  }
}

async function copied({ root }: FolderScopes, from: string, to: string): Promise<void> {
  // A copy that fails is removed again, which must not take what somebody else has put there.
  if (await folderAt(freshly(root), to)) throw new ShellError('shell.scopeTaken')
  const before = await datesIn(root, from)
  try {
    const writes: { path: string; data: FileData }[] = []
    for (const { path, handle } of await filesIn(freshly(root), from)) {
      const data = new Uint8Array(await (await handle.getFile()).arrayBuffer())
      writes.push({ path: `${to}/${path}`, data })
    }
    if (root.writeTogether) await root.writeTogether(writes, [])
    else for (const { path, data } of writes) await writeAt(root, path, data)
    // Whoever wrote there meanwhile would lose it with the old folder.
    if ((await datesIn(root, from)) !== before) throw scopeMoved(from)
  } catch (cause) {
    await removeAt(root, to, true).catch(() => {})
    throw cause
  }

  const failure = await removeAt(root, from, true).catch((cause: unknown) => cause)
  if (await folderAt(root, from)) throw failure ?? new ShellError('shell.folderUnavailable')
}

async function filesIn(root: FolderScopes['root'], path: string) {
  const folder = await folderAt(root, path)
  return folder ? filesUnder(folder) : []
}

async function datesIn(root: FolderScopes['root'], path: string): Promise<string> {
  const files = await filesIn(freshly(root), path)
  const dated = files.map(async (file) => [file.path, await stampOf(file.handle)])
  return JSON.stringify(await Promise.all(dated))
}
