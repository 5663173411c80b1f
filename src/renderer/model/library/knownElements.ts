import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'

/** What the organisation knows of an element, whichever scope holds it. */
export interface KnownElement extends Pick<Element, 'id' | 'kind' | 'name'> {
  /** The path of the scope that defines it. */
  readonly master?: string
  /** Where no scope does: the one that a stand-in names. */
  readonly cachedRef?: string
}

/** The elements of all scopes, as the index of the organisation answers for them. */
export interface KnownElements {
  lookup(id: string): KnownElement | undefined
  /** The applications, by name. */
  register(): readonly KnownElement[]
  entries(): readonly KnownElement[]
  /** The relations at either end of which an element stands. */
  rowsOf(id: string): readonly { readonly relation: Relation }[]
}
