import type { ScopeKind } from '../kinds/scopeKinds.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import type { ImageEntry } from '../pictures/pictureEntry.ts'
import type { RelevantLink } from './relevantTo.ts'
import type { ScopeLink } from './scopeLinks.ts'

/** What a scope says of itself beside its model. */
export interface ScopeDescription {
  readonly kind?: ScopeKind
  readonly unitTypeId?: string
  readonly client?: string
  readonly links?: readonly ScopeLink[]
  readonly relevantTo?: readonly RelevantLink[]
  /** The view that opens first. */
  readonly activeDiagramId?: string
  readonly logoLibrary?: readonly LogoEntry[]
}

export const DESCRIPTION_KEYS = [
  'kind',
  'unitTypeId',
  'client',
  'links',
  'relevantTo',
  'activeDiagramId',
  'logoLibrary',
] as const satisfies readonly (keyof ScopeDescription)[]

/** A logo that somebody added for the cards of the scope. */
export interface LogoEntry {
  readonly key: string
  readonly label: string
  readonly url: string
}

/** All that is stored of one scope; its name is the model's. */
export interface ScopeContent extends ScopeDescription {
  readonly model: StoredModel
  readonly images: readonly ImageEntry[]
}

export function emptyContent(name: string, description: ScopeDescription = {}): ScopeContent {
  return { ...description, model: { name, elements: [], relations: [], diagrams: [] }, images: [] }
}
