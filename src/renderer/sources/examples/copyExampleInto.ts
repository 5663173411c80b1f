import { isWithinScope, joinScopePath } from '#renderer/model/kinds/scopePaths.ts'
import type { CarriedScope } from '#renderer/model/repositories/interchange.ts'
import { carryAddresses } from '#renderer/model/scopes/carryAddresses.ts'

interface Example {
  /** Where its top scope lies now. */
  readonly path: string
  readonly scopes: readonly CarriedScope[]
}

/** The example as it stands in an organisation with its top scope at an address. */
export function copyExampleInto({ path: top, scopes }: Example, at: string): CarriedScope[] {
  const carry = (address: string) =>
    isWithinScope(address, top) ? joinScopePath(at, address.slice(top.length)) : address
  return scopes.map((scope) => ({ ...carryAddresses(scope, carry), path: carry(scope.path) }))
}
