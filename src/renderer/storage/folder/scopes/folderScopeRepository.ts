import {
  ancestorScopes,
  isSafeScopePath,
  isScopeBelow,
  isWithinScope,
  ROOT_SCOPE,
  scopePathLabel,
} from '#renderer/model/kinds/scopePaths.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import type { CarriedPeople } from '#renderer/model/repositories/interchange.ts'
import type {
  Applied,
  ApplyHow,
  CreateHow,
  Refused,
  ScopeNode,
  ScopeRepository,
  ScopeState,
  ScopeTree,
} from '#renderer/model/repositories/repositories.ts'
import type { NewScope, ScopeWork } from '#renderer/model/repositories/scopeWork.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { fingerprint } from '#shared/files/fingerprint.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { given } from '#shared/given.ts'
import { byId } from '#shared/order.ts'

import type { FolderSnapshot } from '../../folderFormat/folderSnapshot.ts'
import { freshly } from '../handles/directoryHandle.ts'
import { entriesOf, folderAt } from '../handles/folderFiles.ts'
import { holdsHistory } from '../handles/holdsHistory.ts'
import type { PictureStaging } from '../pictures/pictureStaging.ts'
import { carryFolder, carryReferences } from './folderMove.ts'
import { bareNode, type FolderScopes, type FolderTree } from './folderScopes.ts'
import { type FolderLanding, landFolderWork } from './folderWork.ts'
import { ID_KEY } from './scopeIdentity.ts'
import type { FolderNode } from './scopeState.ts'
import type { StepMemory } from './stepMemory.ts'

/** Where one scope went; of a move, that which was asked for comes first and those below it after. */
export interface ScopeMove {
  readonly id: string
  readonly from: string
  readonly to: string
}

/**
 * Hears of a move and of the other scopes that it changed. Called within the move's turn, so it must not wait for one.
 */
type Moved = (moves: readonly ScopeMove[], changed: readonly string[]) => Promise<void>

/** The scopes of a folder. Each write waits for the one before, and lands whole or not at all. */
export class FolderScopeRepository implements ScopeRepository {
  readonly id = 'folder'
  readonly #tree: FolderScopes
  readonly #landing: FolderLanding
  readonly #moved: Moved
  /** By identity, the first revisions of scopes that were made in a folder that somebody else had filled. */
  readonly #amongOthers = new Map<string, string>()

  constructor(
    tree: FolderScopes,
    memory: StepMemory,
    staging: PictureStaging,
    moved: Moved = async () => {},
  ) {
    this.#tree = tree
    this.#landing = { tree, memory, staging }
    this.#moved = moved
  }

  async tree(): Promise<ScopeTree> {
    return treeOf(await this.#tree.walk(true))
  }

  async state(scope: string): Promise<ScopeState | undefined> {
    return (await this.#tree.read(scope))?.state
  }

  apply(work: readonly ScopeWork[], _how?: ApplyHow, people?: CarriedPeople): Promise<Applied | Refused> {
    return this.#tree.serial(() => landFolderWork(this.#landing, work, people))
  }

  async create(
    address: string,
    scope: NewScope,
    { awaitsWork = false }: CreateHow = {},
  ): Promise<{ readonly id: string; readonly revision: string } | Refused> {
    if (!isSafeScopePath(address)) return { refused: 'shell.badScopePath' }

    return this.#tree.serial(async () => {
      const walked = await this.#tree.walk()
      if (isTaken(walked, address)) return { refused: 'shell.scopeTaken' }
      const made = newScope(address, scope)
      const above = missingAbove(walked, address)
      const isFilled = await this.#isFilled(address)
      if (awaitsWork) {
        const awaited = Array.from(this.#tree.awaited.values(), (node) => node.address)
        await this.#make(above.filter(({ snapshot }) => !awaited.includes(snapshot.path)))
        this.#tree.awaited.set(made.id, bareNode(made.id, address, scope.name))
      } else {
        await this.#make([...above, made])
      }
      const revision = (await this.#tree.read(made.id))?.state.revision ?? ''
      if (isFilled) this.#amongOthers.set(made.id, revision)
      return { id: made.id, revision }
    })
  }

  move(
    scope: string,
    to: string,
    expects?: string,
    naming: readonly string[] = [],
  ): Promise<{ readonly revision: string } | Refused> {
    return this.#tree.serial(async () => {
      const node = await this.#tree.resolve(scope)
      const walked = await this.#tree.walk()
      const refused = node ? await this.#moveRefusal(walked, node, to, expects) : 'shell.scopeGone'
      if (refused || !node) return { refused: refused ?? 'shell.scopeGone', scope }

      const above = missingAbove(walked, to)
      await this.#make(above)
      const from = node.address
      const moving = walked.nodes.filter(({ address }) => isWithinScope(address, from))
      const moves = moving.map(({ id, address }) => ({
        id,
        from: address,
        to: `${to}${address.slice(from.length)}`,
      }))
      const warn = (message: string) => (cause: unknown) =>
        this.#tree.diagnostics.report({ level: 'warn', where: 'folder', message, cause })
      const others = walked.nodes.filter(({ address }) => naming.includes(address.normalize('NFC')))
      await this.#tree.store.whileMoving({ from, to, naming }, async () => {
        await carryFolder(this.#tree, from, to, moving)
        for (const move of moves) this.#tree.nowAt(move.id, move.to)
        await carryReferences(this.#landing, others, moves[0]!).catch(warn('references stayed behind a move'))
      })
      const changed = [...above, ...others].map(({ id }) => id)
      await this.#moved(moves, changed).catch(warn('a move was not recorded in the history'))
      return { revision: (await this.#tree.read(scope))?.state.revision ?? '' }
    })
  }

  remove(
    scope: string,
    expects?: string,
    { leafOnly = false }: { readonly leafOnly?: boolean } = {},
  ): Promise<{ readonly removed: readonly string[] } | Refused> {
    return this.#tree.serial(async () => {
      const node = await this.#tree.resolve(scope)
      if (!node) return { removed: [] }
      const { address } = node
      if (address === ROOT_SCOPE) return { refused: 'shell.badScopePath', scope }
      if (this.#tree.awaited.has(scope)) {
        await this.#letGoAwaited(node)
        return { removed: [scope] }
      }
      if (await this.#hasMoved(scope, expects)) return { refused: 'shell.scopeMoved', scope }

      const { nodes, unreadable } = await this.#tree.walk()
      const removed = nodes.filter((each) => isWithinScope(each.address, address)).map(({ id }) => id)
      const hasMore = removed.length > 1 || unreadable.some((each) => isScopeBelow(each, address))
      if (leafOnly && hasMore) return { refused: 'shell.scopeHasChildren', scope }

      // Whoever takes back a scope that they have just made does not ask for what was there before it.
      const isTakenBack = leafOnly && expects !== undefined && this.#amongOthers.get(scope) === expects
      await (isTakenBack ? this.#tree.store.takeBack(address) : this.#tree.store.remove(address))
      this.#landing.staging.drop(removed)
      await this.#tree.pictures.forget(address)
      await this.#tree.letGo(removed)
      return { removed }
    })
  }

  /** Its pictures may have come before its files could not. Left there, they would keep the place from others. */
  async #letGoAwaited({ id, address }: FolderNode): Promise<void> {
    this.#landing.staging.drop([id])
    await this.#tree.letGo([id])
    const { nodes, unreadable } = await this.#tree.walk()
    const standing = [...nodes.map((node) => node.address), ...unreadable]
    if (this.#amongOthers.has(id) || standing.some((each) => isWithinScope(each, address))) return
    await this.#tree.store.remove(address)
    await this.#tree.pictures.forget(address)
  }

  /** The order of the lines is that in which a person hears of them. */
  async #moveRefusal(
    walked: FolderTree,
    { id, address }: FolderNode,
    to: string,
    expects: string | undefined,
  ): Promise<string | undefined> {
    if (address === ROOT_SCOPE || !isSafeScopePath(to)) return 'shell.badScopePath'
    if (isWithinScope(to, address)) return 'shell.scopeIntoItself'
    if (isTaken(walked, to) || (await folderAt(this.#tree.root, to))) return 'shell.scopeTaken'
    if (await this.#hasMoved(id, expects)) return 'shell.scopeMoved'
    const folder = await folderAt(this.#tree.root, address)
    return folder && (await holdsHistory(folder)) ? 'shell.pathRefused' : undefined
  }

  async #isFilled(address: string): Promise<boolean> {
    const folder = await folderAt(freshly(this.#tree.root), address)
    return folder !== undefined && (await entriesOf(folder)).length > 0
  }

  async #hasMoved(id: string, expects: string | undefined): Promise<boolean> {
    return expects !== undefined && (await this.#tree.read(id))?.state.revision !== expects
  }

  async #make(scopes: readonly MadeScope[]): Promise<void> {
    if (scopes.length === 0) return
    await this.#tree.store.saveTogether(scopes.map(({ snapshot }) => ({ scope: snapshot, isNew: true })))
    for (const { id, snapshot } of scopes) this.#tree.nowAt(id, snapshot.path)
  }
}

interface MadeScope {
  readonly id: string
  readonly snapshot: FolderSnapshot
}

function newScope(address: string, { name, ...description }: NewScope): MadeScope {
  const id = crypto.randomUUID()
  return { id, snapshot: { ...bareScope(address, name), ...description, carried: { [ID_KEY]: id } } }
}

/** The scopes that are missing above an address, the highest first, each named by the last part of its own. */
function missingAbove({ nodes }: FolderTree, address: string): MadeScope[] {
  const known = new Set(nodes.map((node) => node.address))
  return ancestorScopes(address)
    .toReversed()
    .filter((above) => !known.has(above))
    .map((above) => newScope(above, { name: scopePathLabel(above) }))
}

/** A folder whose header does not read may hold anything, so nothing is put into it. */
const isTaken = ({ nodes, unreadable }: FolderTree, address: string) =>
  nodes.some((node) => node.address.normalize('NFC') === address) ||
  unreadable.some((unread) => isWithinScope(address, unread))

/** A scope whose parent is missing hangs under the nearest one above it, so that none is out of reach. */
function treeOf({ nodes, unreadable }: FolderTree): ScopeTree {
  const byAddress = new Map(nodes.map((node) => [node.address, node]))
  const parentOf = ({ address }: FolderNode) =>
    byAddress.get(ancestorScopes(address).find((above) => byAddress.has(above)) ?? address)
  const told = nodes.map((node) => {
    const { id: _id, path: _path, children: _children, updatedAt: _at, ...says } = node.summary
    const parent = node.address === ROOT_SCOPE ? undefined : parentOf(node)?.id
    return {
      ...says,
      id: node.id,
      address: node.address.normalize('NFC'),
      ...(parent !== undefined && { parent }),
    }
  })
  const dates = new Map(nodes.map(({ id, updatedAt }) => [id, updatedAt]))
  const inOrder = told.toSorted((one, other) => byId(one.address, other.address))
  const childrenOf = grouped(inOrder, ({ parent }) => (parent === undefined ? [] : [parent]))
  const nodeOf = (each: (typeof told)[number]): ScopeNode => ({
    ...each,
    ...given({ updatedAt: dates.get(each.id) }),
    children: (childrenOf.get(each.id) ?? []).map(nodeOf),
  })
  const [root] = inOrder
  if (root?.address !== ROOT_SCOPE) throw new Error('The walk of a folder always finds the organisation.')
  const rows = told.map((each) => stableJson(each)).toSorted(byId)
  return {
    revision: fingerprint(['tree', ...rows, ...unreadable]),
    root: nodeOf(root),
    ...(unreadable.length > 0 && { unreadable }),
  }
}
