import { expect, test } from 'vitest'

import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { holds } from '../../../../test/drivers/organisationOf.ts'
import { element, line, unit } from '../../../../test/drivers/smallRecords.ts'
import { factsOf, nearestPlace } from '../../shell/places/nearestPlace.ts'
import { findingsOn } from '../../shell/tree/treeReading.ts'
import { apply } from '../allCommands/applyCommand.ts'
import { CHECK_KEYS, type CheckAction, type CheckKey, isMarkable } from '../checks/checkCatalogue.ts'
import { fromArrays, type StoredModel, toArrays } from '../kinds/workingModel.ts'
import { grouped } from '../lists/grouped.ts'
import { afterMove, carryAddresses } from '../scopes/carryAddresses.ts'
import type { ScopeSummary } from '../scopes/scopeSummary.ts'
import { scopeTree } from '../treeIndex/scopeTree.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import { indexWithUnread } from '../treeIndex/unreadScopes.ts'
import { treeInstances } from './checkInstances.ts'
import { checkMarkFor, splitMarked } from './checkMarks.ts'
import { checkMarkScope } from './checkMarkScope.ts'
import { FOUND_WHERE_OPEN } from './checksByCategory.ts'
import { documentFindings } from './documentFindings.ts'
import { assignFix, fixesOf, interactionFix, ONE_PRESS, ownerFix } from './findingFixes.ts'

const DAY = '2030-06-01'
const BEFORE = '2030-01-01'
const AFTER = '2031-01-01'

interface Scope extends Pick<ScopeSummary, 'unitTypeId' | 'relevantTo'> {
  readonly lists?: Partial<Record<keyof StoredModel, readonly object[]>>
}
type Scopes = Readonly<Record<string, Scope>>

/** The scopes as the shell reads them. Some may be there and not read. */
function read(scopes: Scopes, unread: readonly string[] = []) {
  const listing = scopeTree(
    Object.entries(scopes).map(([path, { lists: _lists, ...said }]) => {
      return { path, name: path, diagrams: 0, children: [], ...said }
    }),
  )
  const models = Object.entries(scopes)
    .filter(([path]) => !unread.includes(path))
    .map(([path, { lists: kept, unitTypeId }]) => {
      const model = {
        name: path,
        elements: [],
        relations: [],
        diagrams: [],
        ...kept,
      } as unknown as StoredModel
      return { path, ...(unitTypeId && { unitTypeId }), model }
    })
  return { listing, models, index: indexWithUnread(indexScopes(models), unread) }
}

const instancesIn = ({ listing, models, index }: ReturnType<typeof read>) =>
  treeInstances({
    openFindings: models
      .flatMap(({ path: scope, model }) => documentFindings({ scope, model, index, day: DAY }))
      .filter(({ key }) => FOUND_WHERE_OPEN.has(key)),
    home: '',
    index,
    models,
    treeFindings: grouped(findingsOn({ index, listing, day: DAY }), ({ scope }) => [scope]),
    today: DAY,
    t: DEFAULT_TRANSLATE,
    language: 'en',
    nameOfScope: (path) => path,
  })

/** What the checks find in these scopes and nobody accepted. */
function foundIn(scopes: Scopes, unread?: readonly string[]) {
  const reading = read(scopes, unread)
  const { models, index } = reading
  const found = instancesIn(reading)
  return splitMarked(found, index.checkMarks(), (each) => each).shown.map((each) => {
    const model = models.find(({ path }) => path === each.opens?.scope)?.model
    return {
      ...each,
      keptIn: checkMarkScope(index, each.finding, each.checkedIn) ?? '',
      // Where somebody lands who goes there to put it right.
      near:
        each.opens &&
        nearestPlace(each.opens, {
          scopeIs: (path) => path in scopes,
          ...(model && factsOf({ model, ancestorDecisions: [] })),
        }),
    }
  })
}

const checksOn = (...asked: Parameters<typeof foundIn>) => foundIn(...asked).map(({ key }) => key)

const of = (
  elements: readonly object[],
  relations: readonly object[] = [],
  more: Scope['lists'] = {},
): Scope => ({
  lists: { elements, relations, ...more },
})
const lists = (kept: Scope['lists'] = {}): Scope => ({ lists: kept })

const ofKind =
  (kind: string) =>
  (id: string, more: object = {}) =>
    element(id, { kind, ...more })
const [actor, fn, part] = [ofKind('actor'), ofKind('function'), ofKind('component')]
const [platform, service] = [ofKind('platform'), ofKind('platformService')]
const copy = (held: object, ref: string, more: object = {}) => ({ ...held, ref, ...more })
const gone = (retired: string) => ({ lifecycleDates: { retired } })

const role = (id: string, more: object = {}) => ({ id, name: id, duties: [], ...more })
const operating = (team: object = {}, roles = [role('lead')]) => ({
  unitTypes: [team, { id: 'squad', name: 'squad' }].map((type) => {
    return { id: 'team', name: 'team', top: true, within: [], slots: [], ...type }
  }),
  roles,
})
const slot = (min: number, max?: number) => ({ slots: [{ role: 'lead', min, ...(max && { max }) }] })
const toLead = { reportsTo: [{ kind: 'solid', role: 'lead' }] }
const leads = { unitTypeId: 'squad', extraSlots: [{ role: 'lead', min: 0 }] }
const members = operating({ slots: [{ role: 'member', min: 0 }] }, [role('lead'), role('member', toLead)])
const accountable = { duties: [{ responsibility: 'money', raci: 'A' }] }
const money = { responsibilities: [{ id: 'money', name: 'money' }] }

const seen = (more: object = {}) => ({ id: 'seen', number: 1, title: 'Slow', history: [], ...more })
const cause = (...explains: object[]) => ({ id: 'why', number: 1, title: 'Old', explains })
const cites = (id: string, stance = 'chafes') => {
  return { id, about: { kind: 'observation', id }, principle: { scope: '', id: 'open' }, stance }
}
const principle = (more: object = {}) => {
  return lists({ principles: [{ id: 'open', number: 1, title: 'Open', status: 'accepted', ...more }] })
}
const plan = (more: object) => ({ id: 'move', title: 'Move', status: 'running', elements: [], ...more })
const drawing = {
  id: 'd',
  name: 'Sketch',
  kind: 'drawing',
  members: [],
  drawing: { links: [{ shapeId: 's', elementId: 'crm' }] },
}

const crm = element('crm')
const [ops, sales] = [unit('ops'), unit('sales')]
const [ada, bob] = [holds('ada', 'lead', 'ops'), holds('bob', 'lead', 'ops')]
const half = holds('ada', 'lead', 'sales', { share: 0.5 })
const shops = [element('shop', { partyId: 'ops' }), element('till', { partyId: 'sales' })]
const parts = [...shops, part('cart', { parentId: 'shop' }), part('desk', { parentId: 'till' })]
const sells = line('flow', 'shop', 'till')
const retires = { elementId: 'crm', role: 'retires' }

/** What each check finds, and the scopes that have to differ for the nearest case that is right. */
const CASES: { readonly [Check in CheckKey]: readonly [found: Scopes, right: Scopes] } = {
  'check.conflict': [{ a: of([crm]), b: of([crm]) }, { 'a/x': of([crm]) }],
  'check.kindClash': [{ a: of([sales]), b: of([actor('sales')]) }, { b: of([sales]) }],
  'check.drift': [
    { a: of([crm]), b: of([copy(crm, 'a', { name: 'Old' })]) },
    { b: of([copy(crm, 'a/x')]), 'a/x': of([crm]) },
  ],
  'check.dangling': [{ b: of([copy(crm, 'a')]) }, { a: of([crm]) }],
  'check.danglingEnd': [{ a: of([crm], [line('flow', 'crm', 'erp')]) }, { b: of([element('erp')]) }],
  'check.proposal': [
    { '': of([fn('sell')]), a: of([copy(fn('sell'), ''), fn('bill', { parentId: 'sell' })]) },
    { 'a/x': of([fn('bill')]) },
  ],
  'check.ownedElsewhere': [
    { b: of([copy(crm, 'a', { lifecycle: 'retiring' })]) },
    { b: of([copy(crm, 'a', { isManaged: false, aspects: {} })]) },
  ],
  'check.unattributed': [
    { a: of([element('crm', { outside: true })]) },
    { 'a/x': of([element('crm', { outside: true, partyId: 'ops' })]) },
  ],
  'check.notDrawn': [
    { a: of([crm]) },
    { a: of([crm, unit('ops')], [], { diagrams: [{ id: 'd', kind: 'layer7', members: [crm] }] }) },
  ],
  'check.drawingLinkMissing': [
    { a: lists({ diagrams: [drawing] }) },
    { a: of([copy(crm, 'b')], [], { diagrams: [drawing] }) },
  ],
  'check.unmapped': [
    { a: of([fn('sell'), fn('bill', { parentId: 'sell' })]) },
    { 'a/x': of([copy(fn('bill'), 'a')]) },
  ],
  'check.uncovered': [
    { a: of([fn('sell')], [line('supports', 'crm', 'sell', { validUntil: BEFORE })]) },
    { b: of([], [line('assigned', 'ops', 'sell')]) },
  ],
  'check.offeredNotShared': [
    {
      a: of([service('dns'), ...shops], [line('assigned', 'ops', 'dns'), line('uses', 'till', 'dns')]),
      b: of([element('crm', { partyId: 'hr' })], [line('uses', 'crm', 'dns')]),
    },
    { b: of([], [line('assigned', 'sales', 'dns')]) },
  ],
  'check.causeExplainsObservationBelow': [
    { '': lists({ causes: [cause({ id: 'seen', scope: 'a' })] }), a: lists({ observations: [seen()] }) },
    { a: lists({ observations: [seen({ archived: true })] }) },
  ],
  'check.observationAboutGone': [
    { a: lists({ observations: [seen({ about: ['crm'] })] }) },
    {
      a: of([crm], [], {
        observations: [seen({ about: ['crm'] }), seen({ about: ['x'], archived: true })],
      }),
    },
  ],
  'check.accountability': [
    { '': lists(money) },
    {
      '': lists({
        ...money,
        roles: [role('a', accountable), role('b', { ...accountable, until: BEFORE })],
      }),
    },
  ],
  'check.unitTypeNowhere': [
    { '': lists(operating({ top: false })) },
    { '': lists(operating({ top: false, within: ['squad'] })) },
  ],
  'check.roleVacant': [{ '': of([ops], [], operating(slot(1))) }, { a: lists({ assignments: [ada] }) }],
  'check.roleOverMax': [
    { '': of([ops], [], operating(slot(0, 1))), a: lists({ assignments: [ada, bob] }) },
    { a: lists({ assignments: [ada, { ...bob, until: BEFORE }] }) },
  ],
  'check.unitMisplaced': [
    { '': of([unit('ops', { parentId: 'it' })], [], operating({ top: false, within: ['squad'] })) },
    { a: of([unit('it', { unitTypeId: 'squad' })]) },
  ],
  'check.unitSpans': [
    { '': of([unit('ops', { scopes: ['a', 'b'] })], [], operating()) },
    { '': of([unit('ops', { scopes: ['a', 'b'] })], [], operating({ spans: true })) },
  ],
  'check.unitOverLimit': [
    { '': of([ops, ...shops], [], operating({ limit: 1 })), a: of([element('crm', { partyId: 'ops' })]) },
    { a: of([element('crm', { partyId: 'ops', ...gone(BEFORE) })]) },
  ],
  'check.assignmentEnded': [
    { '': of([unit('ops', gone(DAY))], [], operating()), a: lists({ assignments: [ada] }) },
    { a: lists({ assignments: [{ ...ada, until: BEFORE }] }) },
  ],
  'check.assignmentOrphaned': [{ a: lists({ assignments: [ada] }) }, { b: of([ops]) }],
  'check.unitTypeEnded': [
    { '': of([ops], [], operating({ until: BEFORE })) },
    { '': of([ops], [], operating({ until: DAY })) },
  ],
  'check.personOverloaded': [
    { '': of([ops, sales], [], operating()), a: lists({ assignments: [ada, half] }) },
    { a: lists({ assignments: [{ ...ada, share: 0.5 }, half] }) },
  ],
  'check.unitNotServing': [
    { a: of([unit('ops', { parentId: 'it' })], [line('assigned', 'ops', 'sell')]), b: of([fn('sell')]) },
    { c: of([unit('it', { scopes: ['b'] })]) },
  ],
  'check.reportingLoop': [
    {
      '': of([unit('x', { ...leads, parentId: 'it' }), unit('y', { ...leads, parentId: 'it' })], [], {
        ...operating({}, [role('lead', toLead)]),
      }),
    },
    { a: of([unit('it', leads)]) },
  ],
  'check.reportingDangling': [{ '': of([ops], [], members) }, { a: of([unit('it', leads)]) }],
  'check.reportingAmbiguous': [
    { '': of([unit('ops', { parentId: 'it' }), unit('x', leads), unit('y', leads)], [], members) },
    { a: of([unit('it', leads)]) },
  ],
  'check.reportingVacant': [
    { '': of([sales, unit('ops', leads)], [], members) },
    { a: lists({ assignments: [ada] }) },
  ],
  'check.scopeTypeDisagrees': [
    { '': lists(operating()), a: { ...of([ops]), unitTypeId: 'squad' } },
    { b: of([unit('it', { unitTypeId: 'squad', scopes: ['a'] })]) },
  ],
  'check.scopeTypeUnserved': [
    { '': of([ops], [], operating()), a: { unitTypeId: 'team' } },
    { b: of([unit('it', { scopes: ['a'] })]) },
  ],
  'check.scopeTypeGone': [{ a: { ...of([ops]), unitTypeId: 'team' } }, { '': lists(operating()) }],
  'check.servedScopeGone': [{ '': of([unit('ops', { scopes: ['a'] })]) }, { a: {} }],
  'check.principleUnused': [{ '': principle() }, { a: lists({ citations: [cites('x')] }) }],
  'check.principleChafes': [
    { '': principle(), a: lists({ citations: [cites('x'), cites('y'), cites('z')] }) },
    { a: lists({ citations: [cites('x'), cites('y'), cites('z', 'holds')] }) },
  ],
  'check.citationGone': [
    {
      '': principle({ mergedInto: 'x' }),
      a: lists({ observations: [seen()], citations: [cites('seen')] }),
    },
    { '': principle() },
  ],
  'check.relevantGone': [{ 'topics/money': { relevantTo: [{ path: 'a' }] } }, { a: {} }],
  'check.retiresWithDependants': [
    { a: of([element('crm', gone(AFTER)), copy(element('erp'), 'b')], [line('flow', 'erp', 'crm')]) },
    { b: of([element('erp', gone(AFTER))]) },
  ],
  'check.successorTooLate': [
    {
      a: of([element('crm', { successorId: 'new', ...gone(DAY) }), element('new', { lifecycle: 'planned' })]),
    },
    { a: of([element('crm', { successorId: 'new', ...gone(DAY) }), element('new')]) },
  ],
  'check.successorMissing': [
    { a: of([element('crm', gone(AFTER))]) },
    {
      a: of([element('crm', gone(AFTER)), element('new')], [], {
        transitions: [plan({ elements: [retires, { elementId: 'new', role: 'introduces' }] })],
      }),
    },
  ],
  'check.lineOutlivesEnd': [
    {
      a: of([element('crm', gone(DAY)), element('erp')], [line('flow', 'crm', 'erp', { validUntil: AFTER })]),
    },
    {
      a: of(
        [element('crm', gone(DAY)), element('erp')],
        [line('flow', 'crm', 'erp', { validUntil: BEFORE })],
      ),
    },
  ],
  'check.platformRetiresFirst': [
    { a: of([copy(crm, 'b'), platform('cloud', gone(AFTER))], [line('hostedOn', 'crm', 'cloud')]) },
    { b: of([element('crm', gone(AFTER))]) },
  ],
  'check.impliedInterface': [
    { a: of(parts, [line('flow', 'cart', 'desk')]) },
    { a: of(parts, [sells, line('flow', 'cart', 'desk', { refines: sells.id })]) },
  ],
  'check.planOverdue': [
    { a: lists({ transitions: [plan({ to: BEFORE })] }) },
    { a: lists({ transitions: [plan({ to: DAY }), plan({ to: BEFORE, status: 'done' })] }) },
  ],
  'check.interfaceUndeclared': [
    { '': of([ops, sales, ...shops], [sells]) },
    { a: of([], [line('interacts', 'ops', 'sales')]) },
  ],
  'check.interactionUnused': [
    { '': of([ops, sales, ...shops], [line('interacts', 'ops', 'sales')]) },
    { a: of([], [sells]) },
  ],
  'check.applicationUnowned': [
    { '': of([crm]) },
    { '': of([element('crm', { partyId: 'ops' })]), a: of([ops]) },
  ],
  'check.applicationOwnerNamed': [
    { '': of([element('crm', { owner: 'Eva' })]) },
    { '': of([element('crm', { owner: 'Eva', partyId: 'ops' })]) },
  ],
  'check.unrealised': [{ a: of([service('dns')]) }, { b: of([], [line('realises', 'cloud', 'dns')]) }],
}

test.each(CHECK_KEYS)('%s finds what is wrong, and leaves alone what is right', (key) => {
  const [found, differing] = CASES[key]
  const right = { ...found, ...differing }
  const wrong = foundIn(found).filter((each) => each.key === key)
  expect(wrong).not.toEqual([])
  expect(wrong.filter(({ text }) => /[{}]|check\./.test(text))).toEqual([])
  expect(wrong.map(({ near }) => near)).toEqual(wrong.map(({ opens }) => opens))
  expect(checksOn(right)).not.toContain(key)
  // Nor may it find anything because one of the scopes would not read.
  const brokenBy = Object.keys(right).filter((path) => checksOn(right, [path]).includes(key))
  expect(brokenBy).toEqual([])
})

test.each<readonly [CheckKey, Scopes]>([
  ['check.unitOverLimit', { 'a/x': of([element('shop', { partyId: 'sales' })]) }],
  ['check.assignmentEnded', { 'a/x': of([ops]) }],
  ['check.unitTypeEnded', { 'a/x': of([unit('ops', { unitTypeId: 'squad' })]) }],
  ['check.applicationUnowned', { 'a/x': of([element('crm', { partyId: 'ops' })]) }],
])('%s does not judge by a declaration while the definition below would not read', (key, defined) => {
  const scopes = { ...CASES[key][0], ...defined }
  expect(checksOn(scopes, Object.keys(defined))).not.toContain(key)
})

type Fix = (...asked: Parameters<typeof assignFix>) => ReturnType<typeof assignFix>
const byUnit: Fix = (found, where, unit) => ownerFix(found, where, { unit })

test.each<[action: CheckAction, key: CheckKey, fix: Fix, more: Scopes]>([
  ['acceptInterface', 'check.impliedInterface', ONE_PRESS.acceptInterface, {}],
  ['assign', 'check.reportingVacant', assignFix, {}],
  ['assign', 'check.roleVacant', assignFix, {}],
  [
    'declareInteraction',
    'check.interfaceUndeclared',
    (...asked) => interactionFix(asked[0], asked[1], 'service'),
    {},
  ],
  ['endAssignment', 'check.assignmentEnded', ONE_PRESS.endAssignment, {}],
  ['link', 'check.conflict', ONE_PRESS.link, {}],
  ['markShared', 'check.offeredNotShared', ONE_PRESS.markShared, {}],
  ['removeAssignment', 'check.assignmentOrphaned', ONE_PRESS.removeAssignment, {}],
  ['removeInteraction', 'check.interactionUnused', ONE_PRESS.removeInteraction, {}],
  ['setOwner', 'check.applicationOwnerNamed', byUnit, { c: of([ops]) }],
  ['setOwner', 'check.applicationUnowned', byUnit, { c: of([ops]) }],
  ['setOwner', 'check.unattributed', byUnit, { c: of([ops]) }],
])('%s puts right what %s found, and can be put back', (action, key, fixOf, more) => {
  const scopes = { ...CASES[key][0], ...more }
  const makeId = (prefix: string) => `${prefix}-new`
  const where = { ...read(scopes), today: DAY, makeId, writable: () => true }
  const found = instancesIn(where).find((each) => each.key === key)!
  const fix = fixOf(found, where, 'ops')!
  expect(fixesOf(found, where)).toEqual([action])
  expect(fixesOf(found, { ...where, writable: () => false })).toEqual([])

  const before = fromArrays(where.models.find(({ path }) => path === fix.scope)!.model)
  const answer = apply(before, fix.command)
  if (!answer.ok) throw new Error(answer.reason)
  const after = lists(toArrays(answer.model) as unknown as Scope['lists'])
  expect(checksOn({ ...scopes, [fix.scope]: after })).not.toContain(key)
  expect(apply(answer.model, answer.inverse)).toMatchObject({ ok: true, model: before })
})

test.each(CHECK_KEYS.filter(isMarkable))('%s stays accepted when a scope moves', (key) => {
  const [scopes] = CASES[key]
  const accepted = foundIn(scopes).filter((each) => each.key === key)
  const move = afterMove('a', 'x/a')
  const moved = Object.entries(scopes).map(([path, { lists: kept, relevantTo = [], ...said }]) => {
    const checkMarks = accepted
      .filter(({ keptIn }) => keptIn === path)
      .map(({ finding }) => checkMarkFor(finding, { on: DAY }))
    const model = { ...kept, checkMarks } as unknown as StoredModel
    const carried = carryAddresses({ model, relevantTo }, move)
    return [move(path), { ...said, lists: carried.model, relevantTo: carried.relevantTo }]
  })
  expect(checksOn(Object.fromEntries(moved) as Scopes)).not.toContain(key)
})
