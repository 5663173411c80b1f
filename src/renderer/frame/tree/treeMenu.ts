/*
 * Builds the menu of one tree row from the acts that the caller hands in. An act that is absent,
 * or that does not suit the scope, leaves its entry out of the list. The entries keep a fixed
 * order, with opening first and deleting last.
 */
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What a person can do with a scope from its row. An absent act cannot be done here. */
export interface RowActs {
  readonly onHome: (path: string) => void
  readonly onNewScopeUnder?: ((path: string) => void) | undefined
  readonly newViewItems: (path: string) => readonly MenuEntry[]
  readonly onSettings?: ((scope: ScopeSummary) => void) | undefined
  readonly onMove?: ((scope: ScopeSummary) => void) | undefined
  readonly onDelete?: ((scope: ScopeSummary) => void) | undefined
  /** Whether the scope may be changed. */
  readonly writable: (path: string) => boolean
}

export function menuFor(scope: ScopeSummary, acts: RowActs, s: Translate): readonly MenuEntry[] {
  const { path } = scope
  // A scope that may not be changed gets an empty list, without even the entry that opens it, so
  // the caller must cope with a menu of nothing.
  if (!acts.writable(path)) return []

  const { onNewScopeUnder, onSettings, onMove, onDelete } = acts
  const views = acts.newViewItems(path)
  // The root can be neither moved nor deleted, whatever acts are handed in.
  const isBelow = path !== ROOT_SCOPE
  return [
    { label: s('org.rowOpen'), onSelect: () => acts.onHome(path) },
    ...(onNewScopeUnder ? [{ label: s('org.rowNewScope'), onSelect: () => onNewScopeUnder(path) }] : []),
    ...(views.length > 0 ? [{ label: s('org.rowNewView'), items: views }] : []),
    ...(onSettings ? [{ label: s('org.rowSettings'), onSelect: () => onSettings(scope) }] : []),
    ...(isBelow && onMove ? [{ label: s('org.rowMove'), onSelect: () => onMove(scope) }] : []),
    ...(isBelow && onDelete
      ? [{ label: s('org.rowDelete'), final: true, onSelect: () => onDelete(scope) }]
      : []),
  ]
}
