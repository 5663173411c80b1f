import type { Patch } from '../commands/recordChanges.ts'
import type { Element } from '../kinds/element.ts'
import { same } from '../lists/sameData.ts'

/** What only the scope that defines an element says of it. */
export const OWNER_DETAIL = [
  'lifecycle',
  'lifecycleDates',
  'successorId',
  'owner',
  'outside',
  'partyId',
  'category',
  'vendor',
  'technology',
  'platformArchetype',
  'shared',
  'aspects',
  'isManaged',
  'scopes',
  'unitTypeId',
  'extraSlots',
  'reportingLines',
  'ratings',
  'certainty',
] as const satisfies readonly (keyof Element)[]

/** What a stand-in repeats of its definition. */
const CACHED_ON_A_STANDIN = ['name', 'ref', 'description'] as const satisfies readonly (keyof Element)[]

export const FIXED_ON_A_STANDIN = [...OWNER_DETAIL, ...CACHED_ON_A_STANDIN] as const

/** What a copy says in the place of its owner. */
export function ownerDetailSaidOn(copy: Element): readonly (typeof OWNER_DETAIL)[number][] {
  return OWNER_DETAIL.filter((field) => detailSaidOn(copy, field))
}

/** Every copy has a lifecycle; the usual one says nothing. */
function detailSaidOn(element: Element, field: (typeof OWNER_DETAIL)[number]): boolean {
  switch (field) {
    case 'lifecycle':
      return element.lifecycle !== 'live'
    case 'isManaged':
      return element.isManaged === true
    case 'aspects':
      return Object.keys(element.aspects ?? {}).length > 0
    default:
      return element[field] !== undefined
  }
}

type IndexEntry = Pick<Element, 'id' | 'kind' | 'name'>

/** Whether another scope defines the element. The path of the organisation itself is empty, and counts. */
export function isStandIn({ ref }: Pick<Element, 'ref'>): boolean {
  return ref !== undefined
}

export function standInOf({ id, kind, name }: IndexEntry, ref: string): Element {
  return { id, kind, name, ref, lifecycle: 'live' }
}

export function definitionOf({ id, kind, name }: IndexEntry): Element {
  return { id, kind, name, lifecycle: 'live' }
}

/** Whether a patch changes what another scope owns. One that clears `ref` takes the element over, and may. */
export function writesFixedFields(held: Element, patch: Patch<Element>): boolean {
  const takesOver = Object.hasOwn(patch, 'ref') && patch.ref === undefined
  if (!isStandIn(held) || takesOver) return false
  return FIXED_ON_A_STANDIN.some((field) => Object.hasOwn(patch, field) && !same(patch[field], held[field]))
}

/** What a definition becomes when another scope takes it over. */
export function linked({ name, ref }: { readonly name: string; readonly ref: string }): Patch<Element> {
  const cleared = Object.fromEntries(OWNER_DETAIL.map((field) => [field, undefined]))
  return { ...cleared, name, ref, lifecycle: 'live', isManaged: false, aspects: {} }
}
