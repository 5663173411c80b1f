import {
  isWithinScope,
  joinScopePath,
  scopePathFor,
  scopePathLabel,
} from '#renderer/model/kinds/scopePaths.ts'
import type { CarriedScope } from '#renderer/model/repositories/interchange.ts'
import { carryAddresses } from '#renderer/model/scopes/carryAddresses.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { segmentsTaken } from '#renderer/model/treeIndex/createScopeAt.ts'

interface Example {
  /** Where its top scope lies now. */
  readonly path: string
  /** Names the scope under which it is filed beside other work. */
  readonly fileAs?: string
  readonly scopes: readonly CarriedScope[]
}

/** The example as it stands in an organisation: in the place of an empty one, else under a scope of its own. */
export function copyExampleInto(
  { path: top, fileAs = top, scopes }: Example,
  root: Pick<ScopeSummary, 'children' | 'path'>,
  holdsWork: boolean,
): CarriedScope[] {
  const siblings = root.children.map(({ path }) => scopePathLabel(path))
  const base = holdsWork
    ? scopePathFor(root.path, scopePathLabel(fileAs), segmentsTaken(root.path, siblings))
    : root.path
  const carry = (address: string) =>
    isWithinScope(address, top) ? joinScopePath(base, address.slice(top.length)) : address
  return scopes.map((scope) => ({ ...carryAddresses(scope, carry), path: carry(scope.path) }))
}
