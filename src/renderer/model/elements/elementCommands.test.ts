/*
 * Runs element commands against one small model and looks at three outcomes: the record that a
 * command leaves, the same model object when nothing changes, or the reason of a refusal. The
 * model is shared by all tests, so a command must answer with a new model and leave this one as it
 * was. The last test looks at the fields that a command claims, without applying it.
 */
import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { apply } from '../allCommands/applyCommand.ts'
import { writeSet } from '../allCommands/writeSet.ts'
import type { Command } from '../commands/command.ts'
import type { Element } from '../kinds/element.ts'
import { fromArrays, toArrays } from '../kinds/workingModel.ts'

const element = (id: string, kind: Element['kind'], more: Partial<Element> = {}): Element => ({
  id,
  kind,
  name: id,
  lifecycle: 'live',
  ...more,
})
/**
 * Holds detail that a link drops, such as vendor and owner, beside the accentColor that it keeps.
 */
const crm = element('crm', 'application', {
  lifecycle: 'retiring',
  vendor: 'Acme',
  owner: { person: 'ada' },
  aspects: { security: { status: 'managed' } },
  accentColor: '#112233',
})
const guest = element('guest', 'application', { ref: '', vendor: 'Acme' })

/**
 * The element old retires a day before it goes live, dates that an update may not set. The tests
 * on renaming and restoring need a record that breaks this rule already.
 */
const model = fromArrays({
  name: 'Sales',
  elements: [
    crm,
    guest,
    element('billing', 'function', { ratings: { cost: 2 } }),
    element('old', 'process', {
      ratings: { cost: 2, risk: 1 },
      lifecycleDates: { live: '2025-01-02', retired: '2025-01-01' },
    }),
    element('mail', 'buildingBlock', { capabilities: [{ id: 'send', text: 'Send' }] }),
  ],
  relations: [],
  diagrams: [],
})

/**
 * Takes any object, so that a test can overwrite the id or kind with something unreadable.
 */
const create = (more: object, at?: number): Command => ({
  type: 'element.create',
  element: { ...element('new', 'application'), ...more },
  at,
})
const update = (id: string, patch: object): Command => ({ type: 'element.update', id, patch })
const rate = (id: string, aspect: string, value?: number): Command => ({
  type: 'element.rate',
  id,
  aspect,
  value,
})
const link = (id: string, name = 'CRM', ref = 'sales'): Command => ({ type: 'element.link', id, name, ref })
const refresh = (...entries: object[]): Command => ({ type: 'standin.refresh', entries })

// The comparison is strict, so a cleared field has to be gone and not stay behind as undefined.
// Setting partyId on crm also removes its owner, though the patch does not name it. In the
// refresh, crm has no ref and lost is no element, yet neither entry keeps guest from its new name.
// The computed key ['__proto__'] makes a field of its own, where a plain __proto__ in a literal
// would address the prototype.
test.each<{ what: string; command: Command; id: string; becomes: Element | undefined }>([
  {
    what: 'A new element lands as it is',
    command: create({ order: 2 }, 1),
    id: 'new',
    becomes: element('new', 'application', { order: 2 }),
  },
  {
    what: 'An application changes its owner for a unit',
    command: update('crm', { partyId: 'sales', vendor: undefined, aspects: undefined }),
    id: 'crm',
    becomes: element('crm', 'application', {
      lifecycle: 'retiring',
      partyId: 'sales',
      accentColor: '#112233',
    }),
  },
  {
    what: 'A record that broke a rule before can still be renamed',
    command: update('old', { name: 'New' }),
    id: 'old',
    becomes: { ...(model.elements.get('old') ?? crm), name: 'New' },
  },
  {
    what: 'A rating joins the others',
    command: rate('billing', '__proto__', 4),
    id: 'billing',
    becomes: element('billing', 'function', { ratings: { cost: 2, ['__proto__']: 4 } }),
  },
  {
    what: 'The last rating takes the field along',
    command: rate('billing', 'cost'),
    id: 'billing',
    becomes: element('billing', 'function'),
  },
  {
    what: 'A definition handed over keeps only what is local',
    command: link('crm'),
    id: 'crm',
    becomes: element('crm', 'application', {
      name: 'CRM',
      ref: 'sales',
      isManaged: false,
      aspects: {},
      accentColor: '#112233',
    }),
  },
  {
    what: 'A stand-in follows its definition',
    command: refresh(
      { id: 'guest', name: 'Guest', ref: 'sales' },
      { id: 'crm', name: 'x', ref: 'x' },
      { id: 'lost', name: 'x', ref: 'x' },
    ),
    id: 'guest',
    becomes: { ...guest, name: 'Guest', ref: 'sales' },
  },
])('$what, and undo puts back what was', ({ command, id, becomes }) => {
  expect(landsAndReturns(model, command).elements.get(id)).toStrictEqual(becomes)
})

// Content decides, not order: old is given its ratings the other way round and stays the same.
// Plain objects inherit a constructor, which must not pass for a rating that crm has.
test.each<{ what: string; command: Command }>([
  { what: 'a rating that it has', command: rate('billing', 'cost', 2) },
  { what: 'a rating cleared that it has not', command: rate('crm', 'constructor') },
  { what: 'the names that stand-ins have', command: refresh({ id: 'guest', name: 'guest', ref: '' }) },
  { what: 'what it holds', command: update('old', { ratings: { risk: 1, cost: 2 } }) },
])('a command that says $what changes nothing', ({ command }) => {
  const answer = apply(model, command)
  // A refusal gives false here, so it fails the test as well.
  expect(answer.ok && answer.model).toBe(model)
})

// A second link is idle only with the same ref; with the ref other it lands again.
test('a linked element is not linked twice', () => {
  const linked = landsAndReturns(model, link('crm'))
  const again = apply(linked, link('crm'))
  expect(again.ok && again.model).toBe(linked)
  expect(landsAndReturns(linked, link('crm', 'CRM', 'other')).elements.get('crm')?.ref).toBe('other')
})

// Repeating Acme passes because the value does not differ, and accentColor may be set locally.
// Clearing ref in the same patch also frees the vendor beside it.
test.each<{ what: string; command: Command; lands: boolean }>([
  { what: 'its owner’s detail', command: update('guest', { vendor: 'Other' }), lands: false },
  {
    what: 'the detail that it has',
    command: update('guest', { vendor: 'Acme', accentColor: '#112233' }),
    lands: true,
  },
  {
    what: 'all once it is taken over',
    command: update('guest', { ref: undefined, vendor: 'Other' }),
    lands: true,
  },
  { what: 'a rating', command: rate('guest', 'cost', 1), lands: false },
])('a stand-in may be told $what: $lands', ({ command, lands }) => {
  const answer = apply(model, command, { guarded: true })
  // Gives true for a command that lands, else its reason, so a refusal on other grounds fails too.
  expect(answer.ok || answer.reason).toBe(lands || 'command.ownedElsewhere')
})

// An update is judged by the record it would leave: billing cannot become an actor while it is
// rated, although the patch says nothing of ratings. Ids such as toString and __proto__ must find
// no element, whatever plain objects inherit under these names.
test.each<{ what: string; command: Command; reason: string }>([
  { what: 'an id that is held', command: create({ id: 'crm' }), reason: 'command.taken' },
  { what: 'an element of no kind', command: create({ kind: 'constructor' }), reason: 'command.unreadable' },
  { what: 'an element without an id', command: create({ id: undefined }), reason: 'command.unreadable' },
  { what: 'a block among applications', command: create({ sbbs: [] }), reason: 'command.badBlock' },
  { what: 'a rated application', command: create({ ratings: { cost: 1 } }), reason: 'command.badScale' },
  { what: 'an update of nothing', command: update('__proto__', { name: 'x' }), reason: 'command.gone' },
  { what: 'a field of another kind', command: update('crm', { sourceId: 'x' }), reason: 'command.notAField' },
  { what: 'a cleared name', command: update('crm', { name: undefined }), reason: 'command.unreadable' },
  {
    what: 'aspects that are a list',
    command: update('crm', { aspects: ['x'] }),
    reason: 'command.unreadable',
  },
  {
    what: 'an end before the beginning',
    command: update('crm', { lifecycleDates: { live: '2025-01-02', retired: '2025-01-01' } }),
    reason: 'command.datesOutOfOrder',
  },
  {
    what: 'a capability without words',
    command: update('mail', { capabilities: [{ id: 'send' }] }),
    reason: 'command.badBlock',
  },
  {
    what: 'a rated function that becomes an actor',
    command: update('billing', { kind: 'actor' }),
    reason: 'command.badScale',
  },
  { what: 'a rating between two steps', command: rate('billing', 'cost', 2.5), reason: 'command.badScale' },
  { what: 'a rating of nothing', command: rate('toString', 'cost', 1), reason: 'command.gone' },
  { what: 'a link of nothing', command: link('toString'), reason: 'command.gone' },
  {
    what: 'a stand-in without a place',
    command: refresh({ id: 'guest', name: 'x' }),
    reason: 'command.unreadable',
  },
])('$what is refused', ({ command, reason }) => {
  expect(apply(model, command)).toEqual({ ok: false, reason })
})

// The create stands inside a restore, which lets old return with its dates still out of order.
// Without that, undoing a deletion could fail on a record that was in the model before.
test('what would be refused now comes back when it is put back', () => {
  const old = toArrays(model).elements.find(({ id }) => id === 'old')
  const left = landsAndReturns(model, { type: 'element.delete', id: 'old' })
  expect(
    landsAndReturns(left, {
      type: 'restore',
      commands: [{ type: 'element.create', element: old }],
    }).elements.get('old'),
  ).toEqual(old)
})

// A claim on one half of the owner covers both, so two such updates meet. A rating claims just its
// own aspect and leaves the other ratings free.
test('two people who name the owner in different ways claim the same fields', () => {
  expect([...writeSet(update('crm', { partyId: 'sales' }))]).toEqual([
    'element/crm/owner',
    'element/crm/partyId',
  ])
  expect([...writeSet(rate('billing', 'cost', 1))]).toEqual(['element/billing/ratings/cost'])
})
