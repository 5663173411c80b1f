import type { Command } from '../commands/command.ts'
import { type ScopeSnapshot, nodeAt, nodesOf, readScopes } from './readScopes.ts'
import type { CreateHow, ScopeRepository } from './repositories.ts'
import { type NewScope, isRefused, landed, stepOf } from './scopeWork.ts'
import { repositoryBeneath } from './watchRepositories.ts'

export const CHANGE_TRIES = 3

/**
 * Changes a scope by the commands that `change` answers for it as it was read. Where somebody else changed
 * it meanwhile, it is read and asked for again. Answers the scope as it then is; nothing where none is there.
 */
export async function changeScope(
  scopes: ScopeRepository,
  address: string,
  change: (scope: ScopeSnapshot) => readonly Command[] | undefined,
): Promise<ScopeSnapshot | undefined> {
  const changed = await changeScopes(scopes, [address], (read) => {
    const commands = change(read.get(address)!)
    return new Map(commands && [[address, commands]])
  })
  return changed?.get(address)
}

/** The same for several scopes, all of them or none. */
export async function changeScopes(
  scopes: ScopeRepository,
  wanted: readonly string[],
  change: (scopes: ReadonlyMap<string, ScopeSnapshot>) => ReadonlyMap<string, readonly Command[]>,
): Promise<ReadonlyMap<string, ScopeSnapshot> | undefined> {
  const addresses = [...new Set(wanted)]

  for (let tries = 1; ; tries += 1) {
    const read = await readAll(scopes, addresses)
    if (!read) return undefined

    const work = [...change(read)]
      .filter(([, commands]) => commands.length > 0)
      .map(([address, commands]) => {
        const scope = read.get(address)
        if (!scope) throw new Error(`a change named a scope it did not read (${address})`)
        return { scope: scope.id, steps: commands.map((command) => stepOf(command)), expects: scope.revision }
      })
    if (work.length === 0) return read

    const triesAnew = tries < CHANGE_TRIES
    const answer = await scopes.apply(work, { triesAnew, anew: () => changesAnew(scopes, read, change) })
    if (isRefused(answer) && answer.refused === 'shell.scopeMoved' && triesAnew) continue

    const at = isRefused(answer) && [...read].find(([, { id }]) => id === answer.scope)
    landed(answer, at ? { path: at[0] } : undefined)
    // The change is kept by now: told as failed it would be made a second time.
    const after = await readScopes(scopes, addresses).catch(() => [])
    return new Map(addresses.map((address, at) => [address, after[at] ?? read.get(address)!]))
  }
}

/**
 * Makes the change anew wherever the scopes lie by now. What finds nothing to change any more has not landed: it may also
 * have been refused.
 */
async function changesAnew(
  watched: ScopeRepository,
  read: ReadonlyMap<string, ScopeSnapshot>,
  change: Parameters<typeof changeScopes>[2],
): Promise<boolean> {
  const scopes = repositoryBeneath(watched)
  const places = new Map(nodesOf((await scopes.tree()).root).map(({ id, address }) => [id, address]))
  const now = new Map(Array.from(read, ([address, { id }]) => [address, places.get(id)]))
  if ([...now.values()].includes(undefined)) return false

  let isChanged = false
  const changed = await changeScopes(scopes, [...now.values()] as string[], (found) => {
    const commands = change(new Map(Array.from(now, ([address, place]) => [address, found.get(place!)!])))
    isChanged = [...commands.values()].some(({ length }) => length > 0)
    return new Map(Array.from(commands, ([address, each]) => [now.get(address)!, each]))
  })
  return isChanged && changed !== undefined
}

/** How a write answers that found no scope at one of its addresses. */
export async function goneIn(scopes: ScopeRepository, addresses: readonly string[]) {
  const { root } = await scopes.tree()
  const scope = addresses.find((address) => !nodeAt(root, address))
  return { ok: false as const, reason: 'gone', ...(scope !== undefined && { scope }) }
}

async function readAll(
  scopes: ScopeRepository,
  addresses: readonly string[],
): Promise<ReadonlyMap<string, ScopeSnapshot> | undefined> {
  for (const address of addresses) await scopes.settle?.(address)
  const read = await readScopes(scopes, addresses)
  const found = read.flatMap((scope, at) => (scope ? [[addresses[at]!, scope] as const] : []))
  return found.length === addresses.length ? new Map(found) : undefined
}

/** Where a scope stands. `made` is its first revision, where it was made for this. */
export interface PlacedScope {
  readonly id: string
  readonly made?: string
}

/** The scope at an address, made now where there is none; one that somebody else makes meanwhile serves too. */
export async function madeAt(
  scopes: ScopeRepository,
  address: string,
  scope: NewScope,
  how?: CreateHow,
): Promise<PlacedScope> {
  const found = nodeAt((await scopes.tree()).root, address)
  return found ? { id: found.id } : newAt(scopes, address, scope, how)
}

/** The same, for an address at which no scope was seen. */
export async function newAt(
  scopes: ScopeRepository,
  address: string,
  scope: NewScope,
  how?: CreateHow,
): Promise<PlacedScope> {
  const answer = await scopes.create(address, scope, how)
  if (isRefused(answer) && answer.refused === 'shell.scopeTaken') {
    const taken = nodeAt((await scopes.tree()).root, address)
    if (taken) return { id: taken.id }
  }
  const { id, revision } = landed(answer, { path: address })
  return { id, made: revision }
}

export async function ensureScope(
  scopes: ScopeRepository,
  address: string,
  scope: NewScope,
): Promise<string> {
  return (await madeAt(scopes, address, scope)).id
}
