/*
 * Checks how the two owner fields of an element, partyId for a unit and owner for a person or a
 * name, are read as one owner and written back as a pair. Patches are compared strictly, because a
 * key set to undefined clears a field and an absent key leaves it alone.
 */
import { expect, test } from 'vitest'

import type { Patch } from '../commands/recordChanges.ts'
import type { Element } from '../kinds/element.ts'
import { applicationOwner, ownerFieldNamed, ownerPatch, withOneOwner } from './applicationOwner.ts'

const ada = { person: 'ada' }

test.each([
  { held: { partyId: 'sales', owner: ada }, owner: { kind: 'unit', unitId: 'sales', written: ada } },
  { held: { partyId: 'sales' }, owner: { kind: 'unit', unitId: 'sales' } },
  { held: { owner: 'Ada' }, owner: { kind: 'named', name: 'Ada' } },
  { held: { owner: ' ' }, owner: { kind: 'none' } },
])('$held reads as $owner', ({ held, owner }) => {
  expect(applicationOwner(held)).toEqual(owner)
})

test('a choice writes both halves of an owner', () => {
  expect([ownerPatch(), ownerPatch({ unit: 'sales' }), ownerPatch({ name: ada })]).toStrictEqual([
    { owner: undefined, partyId: undefined },
    { owner: undefined, partyId: 'sales' },
    { owner: ada, partyId: undefined },
  ])
})

// Only a half that names somebody clears the other: sales in partyId adds owner as undefined,
// while a blank owner or an undefined partyId adds nothing. A patch with both halves, or for an
// actor, passes as it is.
test.each<{ kind: Element['kind']; patch: Patch<Element>; lands: Patch<Element> }>([
  { kind: 'application', patch: { partyId: 'sales' }, lands: { partyId: 'sales', owner: undefined } },
  { kind: 'application', patch: { owner: 'Ada' }, lands: { owner: 'Ada', partyId: undefined } },
  { kind: 'application', patch: { owner: ' ' }, lands: { owner: ' ' } },
  { kind: 'application', patch: { partyId: undefined }, lands: { partyId: undefined } },
  { kind: 'application', patch: { partyId: 'a', owner: 'b' }, lands: { partyId: 'a', owner: 'b' } },
  { kind: 'actor', patch: { partyId: 'sales' }, lands: { partyId: 'sales' } },
])('a patch $patch of an $kind lands as $lands', ({ kind, patch, lands }) => {
  expect(withOneOwner({ kind }, patch)).toStrictEqual(lands)
})

test('two people who name an owner in different ways claim the same fields', () => {
  // The patch is spread over the two undefined halves, so partyId keeps its value.
  expect(ownerFieldNamed({ partyId: 'sales' })).toStrictEqual({ partyId: 'sales', owner: undefined })
  expect(ownerFieldNamed({ name: 'CRM' })).toStrictEqual({ name: 'CRM' })
})
