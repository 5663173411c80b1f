import { SCOPE_RECORD } from '#renderer/model/differences/recordsChanged.ts'
import {
  ROOT_SCOPE,
  ancestorScopes,
  isSafeScopePath,
  isWithinScope,
} from '#renderer/model/kinds/scopePaths.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import type {
  Applied,
  Refused,
  ScopeNode,
  ScopeRepository,
  ScopeState,
  ScopeTree,
} from '#renderer/model/repositories/repositories.ts'
import { type NewScope, type ScopeWork, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { readdressScope } from '#renderer/model/scopes/carryAddresses.ts'
import { emptyContent } from '#renderer/model/scopes/scopeContent.ts'
import { byId } from '#shared/order.ts'

import { closeEntry } from '../history/closeEntry.ts'
import { indexChanged } from './indexLog.ts'
import {
  type KeptScope,
  type KeptTransaction,
  keptScopesIn,
  metaOf,
  mintTreeRevision,
  minted,
  withRecords,
} from './keptShelves.ts'
import { landWork } from './landWork.ts'
import { makeAncestors, makeScope } from './makeScope.ts'
import type { Source } from './source.ts'
import { forget, readState } from './storedContent.ts'

/** Every scope of the organisation, kept in the source's store. Each operation is one transaction. */
export class KeptScopes implements ScopeRepository {
  readonly id: string
  readonly #source: Source

  constructor(source: Source) {
    this.id = source.id
    this.#source = source
  }

  tree(): Promise<ScopeTree> {
    return this.#source.read(async (tx) => {
      const { treeRevision: revision } = await metaOf(tx)
      return { revision, root: treeOf(await keptScopesIn(tx)) }
    })
  }

  state(scope: string): Promise<ScopeState | undefined> {
    return this.#source.read(async (tx) => {
      const kept = await tx.get('scopes', scope)
      return kept && readState(tx, kept)
    })
  }

  apply(work: readonly ScopeWork[]): Promise<Applied | Refused> {
    const now = Date.now()
    return this.#source.write((tx) => landWork(tx, work, this.#source.by, now))
  }

  async create(
    address: string,
    { name, ...description }: NewScope,
  ): Promise<{ readonly id: string; readonly revision: string } | Refused> {
    if (!isSafeScopePath(address)) return { refused: 'shell.badScopePath' }

    const now = Date.now()
    return this.#source.write(async (tx) => {
      const kept = await keptScopesIn(tx)
      if (kept.some((scope) => scope.address === address)) return { refused: 'shell.scopeTaken' }

      const above = await makeAncestors(tx, kept, address, now)
      const made = await makeScope(tx, address, emptyContent(name, description), now)
      await treeChanged(tx, [...above, made])
      return { id: made.id, revision: made.revision }
    })
  }

  move(
    scope: string,
    to: string,
    expects?: string,
    naming: readonly string[] = [],
  ): Promise<{ readonly revision: string } | Refused> {
    const now = Date.now()
    return this.#source.write(async (tx) => {
      const kept = await keptScopesIn(tx)
      const moved = kept.find(({ id }) => id === scope)
      const refused = moveRefusal(kept, moved, to, expects)
      if (refused || !moved) return { refused: refused ?? 'shell.scopeGone', scope }

      const above = await makeAncestors(tx, kept, to, now)
      const from = moved.address
      const moving = kept
        .filter(({ address }) => isWithinScope(address, from))
        .map((each) => ({
          from: each.address,
          scope: {
            ...each,
            address: `${to}${each.address.slice(from.length)}`,
            revision: minted(),
            pending: withRecords(each.pending, [SCOPE_RECORD], now),
          },
        }))
      for (const each of moving) {
        const closing = { from: each.from, to: each.scope.address }
        await closeEntry(tx, each.scope, { by: this.#source.by, moved: closing })
      }
      await treeChanged(tx, [...above, ...moving.map((each) => each.scope)])
      // What one of them refuses leaves all of them to the mover.
      const others = kept.filter(({ address }) => naming.includes(address))
      await landWork(tx, await referencesCarried(tx, others, { from, to }), this.#source.by, now)
      return { revision: (await tx.get('scopes', scope))!.revision }
    })
  }

  remove(
    scope: string,
    expects?: string,
    { leafOnly = false }: { readonly leafOnly?: boolean } = {},
  ): Promise<{ readonly removed: readonly string[] } | Refused> {
    return this.#source.write(async (tx) => {
      const kept = await keptScopesIn(tx)
      const top = kept.find(({ id }) => id === scope)
      if (!top) return { removed: [] }
      if (top.address === ROOT_SCOPE) return { refused: 'shell.badScopePath', scope }
      if (expects !== undefined && expects !== top.revision) return { refused: 'shell.scopeMoved', scope }

      const removed = kept.filter(({ address }) => isWithinScope(address, top.address)).map(({ id }) => id)
      if (leafOnly && removed.length > 1) return { refused: 'shell.scopeHasChildren', scope }

      for (const id of removed) forget(tx, id)
      await treeChanged(tx, [], removed)
      return { removed }
    })
  }
}

/** A scope whose parent is missing hangs under the nearest one above it, so that none is out of reach. */
function treeOf(kept: readonly KeptScope[]): ScopeNode {
  const byAddress = new Map(kept.map((scope) => [scope.address, scope]))
  const inOrder = kept.toSorted((one, other) => byId(one.address, other.address))
  const childrenOf = grouped(inOrder, ({ address }) => {
    const above = ancestorScopes(address).find((each) => byAddress.has(each))
    return above === undefined ? [] : [above]
  })

  const nodeOf = ({ id, address, says: said, updatedAt }: KeptScope, parent?: string): ScopeNode => ({
    ...said,
    id,
    address,
    ...(parent !== undefined && { parent }),
    ...(updatedAt !== undefined && { updatedAt }),
    children: (childrenOf.get(address) ?? []).map((child) => nodeOf(child, id)),
  })
  return nodeOf(byAddress.get(ROOT_SCOPE)!)
}

function moveRefusal(
  kept: readonly KeptScope[],
  moved: KeptScope | undefined,
  to: string,
  expects: string | undefined,
): string | undefined {
  if (!moved) return 'shell.scopeGone'
  if (moved.address === ROOT_SCOPE || !isSafeScopePath(to)) return 'shell.badScopePath'
  if (isWithinScope(to, moved.address)) return 'shell.scopeIntoItself'
  if (kept.some(({ address }) => address === to)) return 'shell.scopeTaken'
  if (expects !== undefined && expects !== moved.revision) return 'shell.scopeMoved'
  return undefined
}

/** Has the scopes name a moved one where it is now: a page may close before it has sent that itself. */
async function referencesCarried(
  tx: KeptTransaction,
  naming: readonly KeptScope[],
  { from, to }: Record<'from' | 'to', string>,
): Promise<readonly ScopeWork[]> {
  const work: ScopeWork[] = []
  for (const scope of naming) {
    const state = await readState(tx, scope)
    if (state.unreadable) continue
    const steps = readdressScope(state, from, to).map((command) => stepOf(command))
    work.push({ scope: scope.id, steps })
  }
  return work
}

async function treeChanged(
  tx: KeptTransaction,
  changed: readonly KeptScope[],
  removed: readonly string[] = [],
): Promise<void> {
  await mintTreeRevision(tx)
  await indexChanged(
    tx,
    changed.map(({ id }) => id),
    removed,
  )
}
