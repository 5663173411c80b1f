import type { Patch } from '../commands/recordChanges.ts'
import type { Element } from '../kinds/element.ts'
import { type PersonReference, personRefOf } from '../kinds/personReference.ts'
import { isPlainRecord } from '../lists/plainData.ts'

export type ApplicationOwner =
  | {
      readonly kind: 'unit'
      readonly unitId: string
      /** Somebody whom older records name beside the unit. */
      readonly written?: PersonReference
    }
  | { readonly kind: 'named'; readonly name: PersonReference }
  | { readonly kind: 'none' }

/** What a form hands over; no choice is no owner. */
export type OwnerChoice = { readonly unit: string } | { readonly name: PersonReference }

export function applicationOwner({ partyId, owner }: Pick<Element, 'partyId' | 'owner'>): ApplicationOwner {
  const name = personRefOf(owner)
  if (partyId) return { kind: 'unit', unitId: partyId, ...(name && { written: name }) }
  return name ? { kind: 'named', name } : { kind: 'none' }
}

export function ownerPatch(choice?: OwnerChoice): Patch<Element> {
  if (choice && 'unit' in choice) return { owner: undefined, partyId: choice.unit }
  return { owner: personRefOf(choice?.name), partyId: undefined }
}

/** An application has one owner, so naming the one half clears the other. */
export function withOneOwner({ kind }: Pick<Element, 'kind'>, patch: Patch<Element>): Patch<Element> {
  const namesUnit = Object.hasOwn(patch, 'partyId')
  if (kind !== 'application' || namesUnit === Object.hasOwn(patch, 'owner')) return patch
  if (namesUnit) return patch.partyId ? { ...patch, owner: undefined } : patch
  return personRefOf(patch.owner) ? { ...patch, partyId: undefined } : patch
}

/** The patch as it claims fields: either half of an owner may write both. Claims are read before a patch is checked. */
export function ownerFieldNamed(patch: Patch<Element>): Patch<Element> {
  if (!isPlainRecord(patch)) return patch
  const namesOwner = Object.hasOwn(patch, 'owner') || Object.hasOwn(patch, 'partyId')
  return namesOwner ? { owner: undefined, partyId: undefined, ...patch } : patch
}
