import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'

import type { ScopePage } from '../places/scopePage.ts'

/** Which scope is open and which home stands, and the moves between them. */
export interface ShellNavigation {
  readonly project?: ScopeSnapshot
  /** The page that the open scope is to show first. */
  readonly initialPage?: ScopePage
  /** The home that stands while no scope is open. */
  readonly home: string
  setHome(path: string): void
  /** One more each time the open scope was read again, which makes its workspace afresh. */
  readonly reloadKey: number
  reloadOpenProject(): void
  /** Only with a scope open whose source tells of changes. */
  watchOpenProject?(changed: () => void): () => void
  enter(scope: ScopeSnapshot, page?: ScopePage, ends?: MoveEnds): void
  openScopeAt(path: string, page?: ScopePage, ends?: MoveEnds): void
  goHome(path: string): void
}

/** Tells a mover that the move ended otherwise than in an open scope. */
export interface MoveEnds {
  home?(path: string): void
  nothing?(): void
}

/** What an open scope takes from the scopes above it. */
export interface ScopeAncestry {
  /** The nearest scope first. */
  readonly ancestorDecisions: readonly {
    readonly path: string
    readonly name: string
    readonly decisions: readonly Decision[]
  }[]
  readonly groupName: string
  readonly groupClient: string
  /** The organisation first. */
  readonly crumbs: readonly { readonly path: string; readonly name: string }[]
}
