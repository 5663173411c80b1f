import { readOnce } from '#shared/readOnce.ts'

import { isWithinScope } from '../kinds/scopePaths.ts'
import { resolveActive } from '../scopes/activeView.ts'
import type { ScopeContent } from '../scopes/scopeContent.ts'
import type { ScopeSummary } from '../scopes/scopeSummary.ts'
import type { IndexedModel } from './indexedModel.ts'
import type { IndexedScope, ScopeNode, ScopeRepository, ScopeState, ScopeTree } from './repositories.ts'

/** A scope as the app works on it. */
export interface ScopeSnapshot extends ScopeContent {
  readonly path: string
  readonly id: string
  /** The view to open; empty where the scope has none. */
  readonly activeDiagramId: string
  readonly logoLibrary: NonNullable<ScopeContent['logoLibrary']>
  readonly revision: string
  readonly updatedAt?: string
  readonly unreadable?: readonly string[]
  readonly later?: true
  /** The pictures themselves, where the scope was read whole. */
  readonly imageLibrary?: readonly CarriedPicture[]
  readonly drawingPictures?: readonly CarriedDrawing[]
}

export interface CarriedPicture {
  readonly file: string
  readonly url: string
}

export interface CarriedDrawing {
  readonly address: string
  readonly url: string
}

export async function readScope(
  scopes: ScopeRepository,
  address: string,
): Promise<ScopeSnapshot | undefined> {
  const [snapshot] = await readScopes(scopes, [address])
  return snapshot
}

/** The scopes at the addresses, in their order; nothing for each that is not there. */
export async function readScopes(
  scopes: ScopeRepository,
  addresses: readonly string[],
): Promise<(ScopeSnapshot | undefined)[]> {
  const { root } = await scopes.tree()
  return Promise.all(
    addresses.map(async (address) => {
      const node = nodeAt(root, address)
      const state = node && (await scopes.state(node.id))
      return state && snapshotOf(state)
    }),
  )
}

/** Spares the reading of the tree where the scope with that id is still at the address. */
export async function readScopeKnown(
  scopes: ScopeRepository,
  address: string,
  id?: string,
): Promise<ScopeSnapshot | undefined> {
  const state = id === undefined ? undefined : await scopes.state(id)
  return state?.address === address ? snapshotOf(state) : readScope(scopes, address)
}

/** The same for several, where the ids of all are known. */
export async function readScopesKnown(
  scopes: ScopeRepository,
  addresses: readonly string[],
  idAt: (address: string) => string | undefined,
): Promise<(ScopeSnapshot | undefined)[]> {
  const ids = addresses.map(idAt)
  if (ids.includes(undefined)) return readScopes(scopes, addresses)
  return Promise.all(addresses.map((address, at) => readScopeKnown(scopes, address, ids[at])))
}

export function snapshotOf(state: ScopeState): ScopeSnapshot {
  const { address: path, unreadable = [], activeDiagramId, logoLibrary = [], ...rest } = state
  return {
    ...rest,
    path,
    activeDiagramId: resolveActive(state.model, activeDiagramId),
    logoLibrary: [...logoLibrary],
    ...(unreadable.length > 0 && { unreadable }),
  }
}

/** What is kept of a snapshot. The files that did not read stay where they lie. */
export function contentOf(
  snapshot: Omit<ScopeSnapshot, 'id' | 'revision' | 'images'> & Partial<Pick<ScopeSnapshot, 'images'>>,
  images: ScopeContent['images'] = snapshot.images ?? [],
): ScopeContent {
  const { activeDiagramId, logoLibrary, kind, unitTypeId, client, links, relevantTo } = snapshot
  const { unread: _left, ...model } = snapshot.model
  return {
    model,
    ...(activeDiagramId !== '' && { activeDiagramId }),
    ...(logoLibrary.length > 0 && { logoLibrary }),
    ...(kind !== undefined && { kind }),
    ...(unitTypeId !== undefined && { unitTypeId }),
    ...(client !== undefined && { client }),
    ...(links !== undefined && { links }),
    ...(relevantTo !== undefined && { relevantTo }),
    images,
  }
}

export function nodeAt(node: ScopeNode, address: string): ScopeNode | undefined {
  if (node.address === address) return node
  const above = node.children.find((child) => isWithinScope(address, child.address))
  return above && nodeAt(above, address)
}

/** A scope and all below it, each before its children. */
export function nodesOf(node: ScopeNode): ScopeNode[] {
  return [node, ...node.children.flatMap(nodesOf)]
}

function summaryOfNode({ address: path, parent: _parent, children, ...said }: ScopeNode): ScopeSummary {
  return { ...said, path, children: children.map(summaryOfNode) }
}

/** The tree as screens list it, with the addresses that would not read. */
export function summaryOf({ root, unreadable = [] }: ScopeTree): ListedScopes {
  return { ...summaryOfNode(root), ...(unreadable.length > 0 && { unreadable: [...unreadable] }) }
}

export type ListedScopes = ScopeSummary & { readonly unreadable?: readonly string[] }

export interface ModelAt {
  readonly path: string
  readonly unitTypeId?: string
  readonly model: IndexedModel
}

export function modelsOf({ scopes }: { readonly scopes: readonly IndexedScope[] }): ModelAt[] {
  return scopes.map(modelOf)
}

/** The very same for a scope that has not changed, by which an index knows it again. */
const modelOf = readOnce(({ address: path, unitTypeId, model }: IndexedScope): ModelAt => ({
  path,
  ...(unitTypeId !== undefined && { unitTypeId }),
  model,
}))

/** Whether a scope holds nothing: no name, no record, no picture, and nothing said of itself. */
export function blank(scope: ScopeContent): boolean {
  const { name, ...fields } = scope.model
  const { kind, client, links = [], relevantTo = [], logoLibrary = [], images } = scope
  return (
    name.trim() === '' &&
    Object.values(fields).every(
      (value) => value === undefined || (Array.isArray(value) && value.length === 0),
    ) &&
    kind === undefined &&
    client === undefined &&
    [links, relevantTo, logoLibrary, images].every((list) => list.length === 0)
  )
}

/** Whatever would not read may be work. */
export async function organisationHoldsWork(scopes: ScopeRepository): Promise<boolean> {
  const { root, unreadable = [] } = await scopes.tree()
  if (root.children.length > 0 || unreadable.length > 0) return true
  const state = await scopes.state(root.id)
  return state !== undefined && holdsWorkBeyondItsName(state, root)
}

/** A name counts as work only where somebody gave it: that of a new organisation is made up. */
export function holdsWorkBeyondItsName(state: ScopeState, node: ScopeNode): boolean {
  if (state.unreadable?.length || state.later) return true
  const isNamed = !node.unnamed && node.name.trim() !== ''
  return isNamed || !blank({ ...state, model: { ...state.model, name: '' } })
}
