import type { Finding } from '#renderer/model/checks/finding.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import { fromArrays, type Model, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import type { ModelAt } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes, isListed } from '#renderer/model/treeIndex/scopeTree.ts'
import { EMPTY_INDEX, indexScopes, type TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { indexWithUnread } from '#renderer/model/treeIndex/unreadScopes.ts'

import type { AgentTree } from '../session/agentTree.ts'
import type { AgentWindow, ReadView } from '../session/toolView.ts'

/** All scopes as a call finds them: the open one as it is now, also where that is not stored yet. */
export interface TreeSeen {
  readonly index: TreeIndex
  readonly models: readonly ModelAt[]
  /** As they are listed, the organisation first. */
  readonly scopes: readonly ScopeSummary[]
  findings(day?: string): readonly Finding[]
  readonly today: string
  /** The path of the open scope. */
  readonly open?: string
}

const NOTHING_READ = { index: EMPTY_INDEX, models: [], scopes: [], findings: () => [] }

export function treeSeen({ session, shell }: AgentWindow): TreeSeen {
  const tree = session?.tree ?? shell?.tree
  if (!tree) return { ...NOTHING_READ, today: today() }

  return {
    ...(session ? withOpenScope(tree, session.scope, session.indexed()) : stored(tree)),
    scopes: scopesIn(tree),
    findings: (day) => tree.findings(day),
    today: session?.today() ?? today(),
    ...(session && { open: session.scope }),
  }
}

/** None until the tree has been listed. */
export function scopesIn(tree: AgentTree): readonly ScopeSummary[] {
  const listing = tree.listing()
  return isListed(listing) ? flattenScopes(listing) : []
}

/** One scope with all that the index leaves out; nothing where it does not read. */
export async function modelAt(scope: string, { session, shell }: AgentWindow): Promise<Model | undefined> {
  if (session?.scope === scope) return session.indexed()
  const read = await (session?.tree ?? shell?.tree)?.readAlone(scope)
  return read && fromArrays(read.model)
}

/** The index for a call over one scope. */
export function indexSeen({ tree, scope, model, revision }: ReadView): TreeIndex {
  const isOpen = revision !== undefined
  return isOpen ? withOpenScope(tree, scope, model).index : tree.index()
}

type Indexed = Pick<TreeSeen, 'index' | 'models'>

const stored = (tree: AgentTree): Indexed => ({ index: tree.index(), models: tree.models() })

/** In a large organisation an index takes a fifth of a second, and an agent asks many things between two changes. */
const MADE = new WeakMap<Model, Indexed & { readonly of: readonly ModelAt[] }>()

function withOpenScope(tree: AgentTree, path: string, model: Model): Indexed {
  const of = tree.models()
  const known = MADE.get(model)
  if (known?.of === of) return known

  const here = { ...of.find((each) => each.path === path), path, model: indexedModel(storedForm(model)) }
  const models = [...of.filter((each) => each.path !== path), here]
  const made = { of, models, index: indexWithUnread(indexScopes(models), tree.index().unread()) }
  MADE.set(model, made)
  return made
}
