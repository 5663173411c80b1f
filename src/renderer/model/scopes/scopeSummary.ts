import type { StoredModel } from '../kinds/workingModel.ts'
import type { ScopeContent, ScopeDescription } from './scopeContent.ts'

/** What a scope says to the tree; a write that leaves it alike leaves the tree alike. */
export type ScopeSaying = Pick<
  ScopeDescription,
  'kind' | 'unitTypeId' | 'client' | 'links' | 'relevantTo'
> & {
  readonly name: string
  readonly description?: string
  /** How many boards and other views the scope holds. */
  readonly diagrams: number
}

/** One scope in the tree of scopes. */
export type ScopeSummary = ScopeSaying & {
  readonly path: string
  readonly id?: string
  /** Nobody has named the organisation yet. */
  readonly unnamed?: true
  /** Belongs to one person and is not shared. */
  readonly personal?: boolean
  readonly children: readonly ScopeSummary[]
  readonly updatedAt?: string
}

/** A whole scope in one record, as browsers once kept it and as examples come. */
export type StoredScope = ScopeDescription & {
  readonly path: string
  readonly model: StoredModel
  readonly activeDiagramId: string
  readonly logoLibrary: NonNullable<ScopeDescription['logoLibrary']>
  readonly updatedAt?: string
}

export function says(scope: Omit<ScopeContent, 'images'>): ScopeSaying {
  const { model, kind, unitTypeId, client, links, relevantTo } = scope
  return {
    name: model.name,
    diagrams: model.diagrams.length,
    ...(kind !== undefined && { kind }),
    ...(unitTypeId !== undefined && { unitTypeId }),
    ...(client !== undefined && { client }),
    ...(model.description !== undefined && { description: model.description }),
    ...(links !== undefined && { links }),
    ...(relevantTo !== undefined && { relevantTo }),
  }
}

export function summarise(scope: StoredScope): ScopeSummary {
  return {
    path: scope.path,
    ...says(scope),
    children: [],
    ...(scope.updatedAt && { updatedAt: scope.updatedAt }),
  }
}

export function isStoredScope(value: unknown): value is StoredScope {
  const { model } = (value ?? {}) as { model?: { diagrams?: unknown } | null }
  return Array.isArray(model?.diagrams)
}

/** A scope that holds nothing but its name. */
export function bareScope(path: string, name: string): StoredScope {
  return {
    path,
    model: { name, elements: [], relations: [], diagrams: [] },
    activeDiagramId: '',
    logoLibrary: [],
  }
}
