/*
 * Takes library entries the whole way into an organisation and checks what stands there
 * afterwards. The shared helper settles the choices with whatWillComeIn, hands them to
 * bringInEntries and lands the resulting step on the model. The tests then read that model
 * directly, or through compareWithLibraries and whatCameIn. Unless told otherwise, the helper
 * brings all of Scrum, in English, into an empty organisation.
 */
import { expect, test } from 'vitest'

import type { Role } from '#renderer/model/kinds/role.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { fromArrays, type StoredModel, toArrays } from '#renderer/model/kinds/workingModel.ts'
import { accountabilityGaps } from '#renderer/model/organisation/duties.ts'
import { translator } from '#shared/words/translate.ts'
import { landsAndReturns } from '#test/drivers/landsAndReturns.ts'
import { organisationOf } from '#test/drivers/organisationOf.ts'

import { itemsOf, type OperatingModel, operatingModelIn } from '../operatingModel.ts'
import { bringInEntries } from './bringInEntries.ts'
import type { Library } from './builtIn/library.ts'
import { scrum } from './builtIn/scrum.ts'
import { type ComingEdits, NO_EDITS, whatWillComeIn } from './comingIn.ts'
import { differenceSentence } from './differenceWords.ts'
import { compareWithLibraries } from './libraryDifferences.ts'
import { alikeOf, entryOf, LIBRARIES, libraryById } from './libraryLookups.ts'
import { cameInWords, whatCameIn } from './whatCameIn.ts'

const EMPTY: StoredModel = { name: '', elements: [], relations: [], diagrams: [] }

interface Asked {
  readonly model?: OperatingModel
  readonly library?: Library
  readonly entries?: readonly string[]
  readonly language?: 'de' | 'en' | 'nl'
  readonly edits?: Partial<ComingEdits>
}

/** The operating model after a person has brought entries in. */
function brought({ model = operatingModelIn({}), library = scrum, language = 'en', ...asked }: Asked) {
  const entries = asked.entries ?? itemsOf(library).map(({ item }) => item.entry)
  const given = { model, library, language, entries }
  const { choices } = whatWillComeIn({ ...given, edits: { ...NO_EDITS, ...asked.edits } })
  // Returning the bare prefix makes the ids predictable: the new roles in the second test become
  // 'ro' and 'ro-2'.
  const step = bringInEntries({ ...given, choices, makeId: (prefix) => prefix })
  // No step means there was nothing to bring in. Handing back the very same object lets a test
  // check this with toBe.
  if (!step) return model
  // A list without records is not stored.
  const held = Object.fromEntries(Object.entries(model).filter(([, records]) => records.length > 0))
  return operatingModelIn(toArrays(landsAndReturns(fromArrays({ ...EMPTY, ...held }), step)))
}

const withRecords = (
  roles: Readonly<Record<string, Partial<Role>>>,
  types: Record<string, Partial<UnitType>> = {},
) => operatingModelIn(organisationOf({ roles, unitTypes: types }))

test.each(
  LIBRARIES.flatMap((library) => (['en', 'nl', 'de'] as const).map((language) => ({ library, language }))),
)(
  '$library.name comes in whole in $language, with one accountable role for each responsibility',
  ({ library, language }) => {
    const model = brought({ library, language })
    // Into an empty organisation, where nothing can be reused, each entry must become exactly one
    // record.
    expect(itemsOf(model).length).toBe(itemsOf(library).length)
    expect(accountabilityGaps(model.responsibilities, model.roles)).toEqual([])
    expect(compareWithLibraries(model)).toEqual([])
    // The hints say which entries of other libraries are alike. suggestedReuse follows them to
    // find a record to reuse, so each must lead to an entry that exists.
    const hints = itemsOf(library).flatMap(({ item }) => alikeOf(item))
    expect(hints.filter((hint) => !entryOf(libraryById(hint.library)!, hint.entry))).toEqual([])
  },
)

test('a unit type brings its roles and their responsibilities, but not what the organisation has', () => {
  // The role's name differs from the library's "Scrum Master" only in case and hyphen, so it is
  // suggested and, being a role, reused without being asked for. The squad holds no other type,
  // which makes it the one that a lone team is placed beside.
  const model = withRecords(
    { coach: { name: 'scrum-master', duties: [{ responsibility: 'old', raci: 'A' }] } },
    { firm: { top: true }, squad: { within: ['firm'] } },
  )
  // The choices pass the typed name on with its spaces, and the record must still end up as
  // 'Maker'.
  const after = brought({
    model,
    entries: ['scrum-team'],
    edits: { names: new Map([['developer', ' Maker ']]) },
  })
  expect(after.roles.map(({ name }) => name)).toEqual(['scrum-master', 'Product Owner', 'Maker'])
  // The reused role keeps its own duty first and gains those of the entry after it. The entry is
  // noted in alsoBasedOn.
  expect(after.roles[0]).toMatchObject({
    alsoBasedOn: [{ library: 'scrum', entry: 'scrum-master' }],
    duties: [{ responsibility: 'old' }, { raci: 'C' }, { raci: 'A' }],
  })
  // Beside the squad means within what the squad is within, hence 'firm'. That place is also kept
  // in basedOn, so that later comparisons can start from it. The middle slot points to the reused
  // 'coach' rather than to a new role.
  expect(after.unitTypes.at(-1)).toMatchObject({
    within: ['firm'],
    slots: [{ role: 'ro' }, { role: 'coach' }, { role: 'ro-2' }],
    basedOn: { placed: { within: ['firm'] } },
  })
  expect(accountabilityGaps(after.responsibilities, after.roles)).toEqual([])
  // The second round asks for the whole library, but all of it is already there, so no step arises
  // and the model comes back untouched.
  expect(brought({ model: after })).toBe(after)
})

test('one role that is two of a library has one part in each responsibility, the strongest', () => {
  // A reuse that a person states overrides the suggestion, so three entries can end in the one
  // record 'head'.
  const both = new Map([
    ['product-owner', 'head'],
    ['scrum-master', 'head'],
    ['developer', 'head'],
  ])
  const { roles, responsibilities } = brought({ model: withRecords({ head: {} }), edits: { reuse: both } })
  const part = (entry: string) => {
    const id = responsibilities.find(({ basedOn }) => basedOn?.entry === entry)?.id
    return roles[0]?.duties.filter(({ responsibility }) => responsibility === id)
  }
  // The list must hold exactly one duty: the parts of the merged roles become a single 'A' that
  // also notes the responsible part.
  expect(part('improve-the-way-of-working')).toMatchObject([{ raci: 'A', alsoResponsible: true }])
  expect(part('plan-the-cycle')).toHaveLength(1)
  expect(roles[0]?.alsoBasedOn).toHaveLength(3)
})

test('what was changed since it came in is told, and what was chosen then is not', () => {
  const came = brought({ edits: { names: new Map([['scrum-team', 'Squad']]) } })
  // Only the lists that a change returns replace those of the model as it came in, so each
  // expectation starts from the same unchanged state.
  const changed = (change: (model: OperatingModel) => Partial<OperatingModel>) =>
    compareWithLibraries({ ...came, ...change(came) }).map((difference) =>
      differenceSentence(difference, translator('en')),
    )
  const type = (said: Partial<UnitType>) =>
    changed(({ unitTypes }) => ({ unitTypes: [{ ...unitTypes[0]!, ...said }] }))
  const owner = (said: Partial<Role>) =>
    changed(({ roles }) => ({ roles: [{ ...roles[0]!, ...said }, ...roles.slice(1)] }))
  const { basedOn, slots } = came.unitTypes[0]!
  const { duties } = came.roles[0]!

  expect(type({})).toEqual([])
  // Going back to the library's own name still counts as a change, because the name is held
  // against 'Squad', chosen on the way in.
  expect(type({ name: 'Scrum Team' })).toEqual([expect.stringContaining('Squad')])
  expect(type({ slots: [...slots.slice(0, 2), { ...slots[2]!, max: 5 }] })).toEqual([
    expect.stringContaining('3–5'),
  ])
  // A slot that the organisation adds for a role of its own is not told as a difference.
  expect(type({ slots: [...slots, { role: 'own', min: 1 }] })).toEqual([])
  // When the version differs, or the entry or library cannot be found, a single difference is
  // told, not one for each field.
  expect(type({ basedOn: { ...basedOn!, version: '' } })).toHaveLength(1)
  expect(type({ basedOn: { ...basedOn!, entry: 'gone' } })).toHaveLength(1)
  expect(type({ basedOn: { ...basedOn!, library: 'gone' } })).toHaveLength(1)
  expect(owner({ duties: duties.with(0, { ...duties[0]!, alsoResponsible: true }) })).toEqual([])
  expect(owner({ duties: duties.with(1, { ...duties[1]!, raci: 'A', alsoResponsible: true }) })).toEqual([
    expect.stringContaining('A/R'),
  ])
})

test('a type that was placed by hand is held against that place', () => {
  const came = brought({
    model: withRecords({}, { firm: { top: true }, hall: { top: true } }),
    edits: { places: new Map([['scrum-team', { how: 'inside', type: 'firm' }]]) },
  })
  const placed = came.unitTypes.at(-1)!
  // Differences of kind 'own' are left out, so that what remains concerns the placement.
  const differencesIn = (within: readonly string[]) =>
    compareWithLibraries({ ...came, unitTypes: came.unitTypes.with(-1, { ...placed, within }) })
      .filter(({ what }) => what !== 'own')
      .map(({ about, here, moved }) => ({ about, here, moved }))
  expect(differencesIn(['firm'])).toEqual([])
  // Moving from 'firm' to 'hall' gives two differences, one for the place left and one for the
  // place gained. The first has no value here, and toEqual treats an undefined property as absent.
  expect(differencesIn(['hall'])).toEqual([
    { about: 'firm', moved: true },
    { about: 'hall', here: 'true', moved: true },
  ])
})

test('a library lists what came in from it, also records of the organisation’s own', () => {
  const { roles, ...rest } = brought({ model: withRecords({ lead: { name: 'Scrum Master' } }) })
  // One role is changed after coming in, to show that it is still listed as made from its entry.
  const model = {
    ...rest,
    roles: roles.map((role) => (role.short === 'PO' ? { ...role, short: 'X' } : role)),
  }
  const [fromScrum, ...others] = whatCameIn(model)
  // The Scrum Master is missing between these because 'lead' was matched to it by name; it is
  // expected under matched instead.
  expect(fromScrum?.made.map(({ entry }) => entry).slice(0, 3)).toEqual([
    'scrum-team',
    'product-owner',
    'developer',
  ])
  expect(fromScrum?.matched).toMatchObject([{ id: 'lead', term: 'Scrum Master' }])
  // The words must give the 8 made records before the 1 matched.
  expect(cameInWords(fromScrum!, translator('en'))).toMatch(/8.*1/)
  expect(others.every(({ made, matched }) => made.length + matched.length === 0)).toBe(true)
})
