import type { RelevantLink } from './relevantTo.ts'
import type { ScopeKind } from './scopeKinds.ts'
import type { ScopeLink } from './scopeLinks.ts'

/** What a scope says of itself beside its model. */
export type ScopeDescription = {
  readonly kind?: ScopeKind
  readonly unitTypeId?: string
  readonly client?: string
  readonly links?: readonly ScopeLink[]
  readonly relevantTo?: readonly RelevantLink[]
  readonly activeDiagramId?: string
  readonly logoLibrary?: readonly ScopeLogo[]
}

export type ScopeLogo = { readonly key: string; readonly label: string; readonly url: string }

export type ScopeModel = {
  readonly name: string
  readonly description?: string
  readonly elements: readonly { readonly id: string }[]
  readonly relations: readonly { readonly id: string }[]
  readonly diagrams: readonly { readonly id: string; readonly kind: string }[]
}
