import { ShellError } from '#shared/words/shellError.ts'

import type { Command } from '../commands/command.ts'
import { changeScopes, goneIn } from './changeScopes.ts'
import { countWrite } from './countWrite.ts'
import type { ScopeSnapshot } from './readScopes.ts'
import { refusedBy } from './refusalTags.ts'
import type { ScopeRepository } from './repositories.ts'

/** How a write into another scope went. "unchanged": there was nothing to write. */
export type Written =
  | { readonly ok: true }
  | {
      readonly ok: false
      readonly reason: string
      /** The scope that stood in the way. */
      readonly scope?: string
    }

/** The commands for the scope as it was read; asked again when somebody else changed it meanwhile. */
export type ScopeChange = (scope: ScopeSnapshot) => readonly Command[] | undefined

export interface WritesIn {
  readonly scopes: ScopeRepository
  writable(path: string): boolean
}

export function writeIn(where: WritesIn, path: string, change: ScopeChange): Promise<Written> {
  return writeInEach(where, [{ path, change }])
}

/** Writes into several scopes, or into none. */
export async function writeInEach(
  { scopes, writable }: WritesIn,
  changes: readonly { readonly path: string; readonly change: ScopeChange }[],
): Promise<Written> {
  const paths = changes.map(({ path }) => path)
  const closed = paths.find((path) => !writable(path))
  if (closed !== undefined) return { ok: false, reason: 'shell.scopeReadOnly', scope: closed }

  let isChanged = false
  const write = changeScopes(scopes, paths, (read) => {
    const commands = new Map<string, readonly Command[]>()
    for (const { path, change } of changes) {
      const more = change(read.get(path)!) ?? []
      if (more.length > 0) commands.set(path, [...(commands.get(path) ?? []), ...more])
    }
    isChanged = commands.size > 0
    return commands
  })
  try {
    if (!(await countWrite(scopes, write))) return await goneIn(scopes, paths)
  } catch (cause) {
    if (!(cause instanceof ShellError)) throw cause
    return refusedBy(cause)
  }
  return isChanged ? { ok: true } : { ok: false, reason: 'unchanged' }
}

const REFUSALS = new Map([
  ['gone', 'shell.scopeGone'],
  ['readOnly', 'shell.scopeReadOnly'],
])

/** What to tell the person of a write; nothing where it landed, or where there was nothing to write. */
export function refusalKey(written: Written): string | undefined {
  if (written.ok || written.reason === 'unchanged') return undefined
  const { reason } = written
  const isKey = reason.startsWith('shell.') || reason.startsWith('command.')
  return REFUSALS.get(reason) ?? (isKey ? reason : 'common.pick.notWritten')
}
