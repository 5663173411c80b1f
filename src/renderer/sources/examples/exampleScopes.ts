import { ROOT_SCOPE, isWithinScope, joinScopePath } from '#renderer/model/kinds/scopePaths.ts'
import type { CarriedScope } from '#renderer/model/repositories/interchange.ts'
import { carryAddresses } from '#renderer/model/scopes/carryAddresses.ts'
import { SCOPE_FILE } from '#renderer/storage/folderFormat/layout.ts'
import { scopeFromFolder } from '#renderer/storage/folderFormat/scopeFromFolder.ts'
import { byId } from '#shared/order.ts'

/** The text files of an organisation's folder, by their paths in it. */
export type ExampleFolder = Readonly<Record<string, string>>

/** The scopes of a folder as they stand when the folder lies at an address. One that does not read is left out. */
export function exampleScopes(folder: ExampleFolder, at: string): CarriedScope[] {
  const scopes = Object.keys(folder)
    .filter((path) => path === SCOPE_FILE || path.endsWith(`/${SCOPE_FILE}`))
    .map((path) => path.slice(0, -SCOPE_FILE.length).replace(/\/$/, ''))
    .toSorted(byId)

  return scopes.flatMap((scope) => {
    const below = scopes.filter((other) => other !== scope && isWithinScope(other, scope))
    const files = Object.entries(folder)
      .filter(([path]) => isWithinScope(path, scope) && !below.some((other) => isWithinScope(path, other)))
      .map(([path, text]) => ({ path: scope === ROOT_SCOPE ? path : path.slice(scope.length + 1), text }))
    const read = scopeFromFolder(files, joinScopePath(at, scope))
    return read ? [carryAddresses(read, (address) => joinScopePath(at, address))] : []
  })
}
