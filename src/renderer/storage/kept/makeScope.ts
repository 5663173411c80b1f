import { SCOPE_RECORD } from '#renderer/model/differences/recordsChanged.ts'
import { ancestorScopes, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { type ScopeContent, emptyContent } from '#renderer/model/scopes/scopeContent.ts'
import { says } from '#renderer/model/scopes/scopeSummary.ts'

import { type KeptScope, type KeptTransaction, minted, withRecords } from './keptShelves.ts'
import { writeContent } from './storedContent.ts'

/** Its making is the first record of its open history entry. */
export async function makeScope(
  tx: KeptTransaction,
  address: string,
  content: ScopeContent,
  now: number,
): Promise<KeptScope> {
  const scope: KeptScope = {
    id: minted(),
    address,
    revision: minted(),
    says: says(content),
    updatedAt: new Date(now).toISOString(),
    pending: withRecords(undefined, [SCOPE_RECORD], now),
  }
  tx.put('scopes', scope.id, scope)
  await writeContent(tx, scope.id, [], content, now)
  return scope
}

/** Makes the missing scopes above an address, the highest first, each named by the last part of its own. */
export async function makeAncestors(
  tx: KeptTransaction,
  held: readonly KeptScope[],
  address: string,
  now: number,
): Promise<KeptScope[]> {
  const made: KeptScope[] = []
  for (const above of ancestorScopes(address).toReversed()) {
    if (held.some((scope) => scope.address === above)) continue
    made.push(await makeScope(tx, above, emptyContent(scopePathLabel(above)), now))
  }
  return made
}
