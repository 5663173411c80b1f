import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { OpenShell } from '#renderer/shell/sources/useShell.ts'

/** Whether somebody who may only read a scope may comment on its records. What did not read cannot be written. */
export function readersMayComment(
  { path, unreadable = [] }: Pick<ScopeSnapshot, 'path' | 'unreadable'>,
  comments: OpenShell['comments'],
): boolean {
  return unreadable.length === 0 && comments?.mayComment(path) === true
}
