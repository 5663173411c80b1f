import { expect, test } from 'vitest'

import { writeTyped } from '#renderer/kit/drafts/writeTyped.ts'
import { placeOn } from '#renderer/model/boards/boardCommands.ts'
import { type Command, fieldEdit, transaction } from '#renderer/model/commands/command.ts'
import { drawnShapes } from '#renderer/model/drawings/drawingLinks.ts'
import { EMPTY_DRAWING_XML } from '#renderer/model/drawings/savedDrawing.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { contentOf, readScope } from '#renderer/model/repositories/readScopes.ts'
import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import type { ServerFrame } from '#shared/protocol/frames.ts'
import { cause, observation } from '#test/drivers/analysisRecords.ts'
import { openFollowed } from '#test/drivers/followedPage.ts'
import { type HostedPage, openHostedPage, queueInMemory } from '#test/drivers/hostedPage.ts'
import { salesServer } from '#test/drivers/hostedServer.ts'
import { landscape } from '#test/drivers/openBoard.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import type { Door } from '../channel/door.ts'
import type { QueueStore } from '../pending/queueRecord.ts'
import { settle } from '../settle/settleQuestion.ts'

const create = (id: string, name = id): Command => ({
  type: 'element.create',
  element: { id, kind: 'application', name, lifecycle: 'live' },
})
const update = (id: string, patch: object): Command => ({ type: 'element.update', id, patch })
const line = (id: string, sourceId: string, targetId: string): Command => ({
  type: 'relation.create',
  relation: { id, type: 'flow', sourceId, targetId },
})

/** A door whose server can be kept from hearing, or from being heard. */
function heldDoor() {
  let hear: (frame: ServerFrame) => void = () => {}
  let held: (() => void)[] | undefined
  let isDeaf = false
  const pass = (frame: () => void) => (held ? void held.push(frame) : frame())
  return {
    through: (door: Door): Door => ({
      open(hearer) {
        hear = hearer.onFrame
        const conversation = door.open({
          ...hearer,
          onFrame: (frame) => (isDeaf ? undefined : hearer.onFrame(frame)),
        })
        return { ...conversation, send: (frame) => pass(() => conversation.send(frame)) }
      },
    }),
    /** Keeps back what the page says, until it is let go. */
    hold: () => void (held ??= []),
    letGo() {
      const waiting = held ?? []
      held = undefined
      for (const frame of waiting) frame()
    },
    /** Whether all that the server says gets lost. */
    deafen: (is: boolean) => void (isDeaf = is),
    /** The page hears this as if the server had said it. */
    says: (frame: ServerFrame) => hear(frame),
  }
}

/** Pages of Ada and Bo on one scope, in which the application “crm” stands. */
async function adaAndBo() {
  const { environment } = await salesServer()
  await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => [create('crm')])
  const door = heldDoor()
  const ada = await openHostedPage(environment, 'Ada', door)
  const bo = await openHostedPage(environment, 'Bo')
  const calm = async (page: HostedPage) => {
    await expect.poll(() => page.work.pending()).toEqual([])
    await page.hosted.settledAt('sales')
  }
  return { environment, door, ada, bo, calm }
}

const writeLines = ({ session }: HostedPage, ...lines: readonly string[]) =>
  session.dispatch(update('crm', { description: lines.join('\n') }))

/** Somebody describes the application, letter by letter. */
function letters({ session }: HostedPage, text: string, coalesce = fieldEdit('crm', 'description')) {
  for (let end = 1; end <= text.length; end += 1) {
    const description = text.slice(0, end)
    session.dispatch({ ...update('crm', { description }), coalesce })
  }
}
const says = ({ session }: HostedPage) => session.indexed().elements.get('crm')?.description
const named = ({ session }: HostedPage) =>
  [...session.indexed().elements].map(([id, { name }]) => `${id}: ${name}`)

test('a change is there for everybody, and can still be undone after others have made theirs', async () => {
  const { ada, bo, calm } = await adaAndBo()
  ada.session.dispatch(update('crm', { name: 'CRM' }))
  expect(ada.work.statusOf({ status: 'clean' })).toBe('saving')
  await expect.poll(() => named(bo)).toEqual(['crm: CRM'])
  bo.session.dispatch(create('erp'))
  await expect.poll(() => named(ada)).toEqual(['crm: CRM', 'erp: erp'])
  ada.session.undo()
  await calm(ada)
  await expect.poll(() => named(bo)).toEqual(['crm: crm', 'erp: erp'])
})

test('undo takes back the newest changes first also where they were there before an earlier one', async () => {
  const { door, ada, calm } = await adaAndBo()
  door.hold()
  // The second waits for the answer to the first.
  ada.session.dispatch(update('crm', { name: 'One' }))
  ada.session.dispatch(update('crm', { name: 'Two' }))
  ada.session.dispatch(create('erp'))
  ada.session.dispatch(create('shop'))
  door.letGo()
  await calm(ada)
  const shown = [named(ada)]
  for (let undone = 0; undone < 3; undone += 1) {
    ada.session.undo()
    shown.push(named(ada))
  }
  expect(shown).toEqual([
    ['crm: Two', 'erp: erp', 'shop: shop'],
    ['crm: Two', 'erp: erp'],
    ['crm: Two'],
    ['crm: One'],
  ])
})

test('undo leaves what was written in a field before something else was done', async () => {
  const { door, ada, bo, calm } = await adaAndBo()
  door.hold()
  letters(ada, 'Sells')
  ada.session.dispatch(create('erp'))
  letters(ada, 'Buys')
  ada.session.undo()
  expect([says(ada), ...named(ada)]).toEqual(['Sells', 'crm: crm', 'erp: erp'])
  door.letGo()
  await calm(ada)
  await expect.poll(() => says(bo)).toBe('Sells')
})

test.each([
  { place: 'a field', coalesce: undefined },
  { place: 'a page of text', coalesce: 'text:crm' },
])(
  'whoever writes on in $place before anybody has heard of the first words is asked about the last',
  async ({ coalesce }) => {
    const { environment, ada, calm } = await adaAndBo()
    await environment.stop()
    letters(ada, 'Sells', coalesce)
    ada.session.dispatch(create('erp'))
    letters(ada, 'Buys', coalesce)
    const theirs = update('crm', { description: 'Theirs' })
    await changeScope(environment.repositoriesFor('Bo').scopes, 'sales', () => [theirs])
    await environment.start()
    ada.backNow()
    await calm(ada)
    expect(ada.work.unresolved()).toMatchObject([{ command: update('crm', { description: 'Buys' }) }])
  },
)

test('whoever removes what they have just changed twice is not asked about it, and has it back with undo', async () => {
  const { door, ada, calm } = await adaAndBo()
  ada.session.dispatch(transaction([create('erp'), line('line', 'erp', 'crm')]))
  await calm(ada)
  door.hold()
  for (const label of ['One', 'Two']) {
    ada.session.dispatch({ type: 'relation.update', id: 'line', patch: { label } })
  }
  const { relations } = ada.session.indexed()
  ada.session.dispatch({ type: 'element.delete', id: 'crm' })
  door.letGo()
  await calm(ada)
  expect(ada.work.unresolved()).toEqual([])
  ada.session.undo()
  expect(ada.session.indexed().relations).toEqual(relations)
})

test.each([
  { does: 'has written', texts: ['O', 'On', 'One'], isStillWriting: false },
  { does: 'still writes', texts: ['One'], isStillWriting: true },
])(
  'whoever $does on a line and removes what it is joined to is not asked about their words',
  async ({ texts, isStillWriting }) => {
    const { environment, calm } = await adaAndBo()
    let isWriting = true
    const page = await openHostedPage(environment, 'Ada', { isWriting: () => isWriting })
    page.session.dispatch(transaction([create('erp'), line('line', 'erp', 'crm')]))
    await calm(page)
    for (const label of texts) {
      const coalesce = fieldEdit('line', 'label')
      page.session.dispatch({ type: 'relation.update', id: 'line', patch: { label }, coalesce })
    }
    isWriting = isStillWriting
    page.session.dispatch({ type: 'element.delete', id: 'crm' })
    await calm(page)
    expect(page.work.unresolved()).toEqual([])
  },
)

test('whoever removes an application after an undo on a line to it has that line back as it was before', async () => {
  const { door, ada, bo, calm } = await adaAndBo()
  ada.session.dispatch(transaction([create('erp'), line('line', 'erp', 'crm')]))
  await calm(ada)
  const { relations } = ada.session.indexed()
  const head = await ada.hosted.settledAt('sales')
  door.hold()
  ada.session.dispatch({ type: 'relation.update', id: 'line', patch: { label: 'One' } })
  const stepId = ada.work.pending()[0]!.changeId
  ada.session.undo()
  ada.session.dispatch({ type: 'element.delete', id: 'crm' })
  // The answer is there before the step itself.
  door.says({ type: 'ack', stepId, seq: head! + 1 })
  await expect.poll(() => ada.work.pending().length).toBe(2)
  door.letGo()
  await calm(ada)
  expect(ada.work.unresolved()).toEqual([])
  ada.session.undo()
  await expect.poll(() => bo.session.indexed().relations).toEqual(relations)
})

test('of two changes to one thing the later one is asked about, with the other', async () => {
  const { door, ada, bo, calm } = await adaAndBo()
  door.hold()
  ada.session.dispatch(update('crm', { name: 'Ada’s' }))
  ada.session.dispatch(update('crm', { vendor: 'V' }))
  bo.session.dispatch(update('crm', { name: 'Bo’s' }))
  await calm(bo)
  door.letGo()
  await calm(ada)
  expect(ada.work.unresolved()).toMatchObject([
    { command: update('crm', { name: 'Ada’s' }), reason: 'command.overlap', competing: [{ by: 'bo' }] },
  ])
  expect(named(ada)).toEqual(['crm: Bo’s'])
  expect(ada.session.indexed().elements.get('crm')?.vendor).toBe('V')
})

const comment = { id: 'c', about: { kind: 'element', id: 'crm' }, by: { person: 'bo' }, at: '', body: 'Why?' }

test.each<[string, Command]>([
  ['draws a line to it', line('line', 'crm', 'erp')],
  ['comments on it', { type: 'comment.add', comment }],
  ['names a view of it', { type: 'diagram.rename', id: 'inside', name: 'Theirs' }],
])(
  'whoever removes an application while somebody %s is asked, and all stands until then',
  async (_, theirs) => {
    const { environment, door, ada, bo, calm } = await adaAndBo()
    const inside = toDiagram({ ...landscape('inside'), kind: 'container', applicationElementId: 'crm' })
    await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => [
      create('erp'),
      { type: 'diagram.create', diagram: inside },
    ])
    await expect.poll(() => [ada, bo].map(({ session }) => session.indexed().diagrams.size)).toEqual([1, 1])
    door.hold()
    ada.session.dispatch({ type: 'element.delete', id: 'crm' })
    bo.session.dispatch(theirs)
    const written = bo.session.current()
    await calm(bo)
    door.letGo()
    await calm(ada)
    expect(ada.work.unresolved()).toMatchObject([{ competing: [{ command: theirs }] }])
    expect(ada.session.current()).toEqual(written)

    settle(ada.work.unresolved()[0]!, { keep: 'mine' }, ada)
    await expect.poll(() => named(bo)).toEqual(['erp: erp'])
  },
)

test('whoever removes an observation while somebody says what causes it is asked, and both stand until then', async () => {
  const { environment, door, ada, bo, calm } = await adaAndBo()
  const leak: Command = { type: 'observation.add', observation: observation('leak') }
  await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => [leak])
  await expect
    .poll(() => [ada, bo].map(({ session }) => session.indexed().observations?.size))
    .toEqual([1, 1])
  door.hold()
  ada.session.dispatch({ type: 'observation.remove', id: 'leak' })
  bo.session.dispatch({ type: 'cause.add', cause: cause('rust', ['leak']) })
  const written = bo.session.current()
  await calm(bo)
  door.letGo()
  await calm(ada)
  expect(ada.session.current()).toEqual(written)

  settle(ada.work.unresolved()[0]!, { keep: 'mine' }, ada)
  await expect.poll(() => bo.session.current().causes).toMatchObject([{ explains: [] }])
})

const intoOffice = update('desk', { parentId: 'office' })

test.each<{ what: string; by: string; removes: string; theirs: Command; isAnsweredFirst?: true }>([
  {
    what: 'a line to it',
    by: 'Bo',
    removes: 'crm',
    theirs: { type: 'relation.update', id: 'line', patch: { label: 'Theirs' } },
  },
  { what: 'it', by: 'Bo', removes: 'crm', theirs: update('crm', { vendor: 'Theirs' }) },
  // No server refuses the removal for that.
  { what: 'it in another tab', by: 'Ada', removes: 'crm', theirs: update('crm', { vendor: 'Theirs' }) },
  { what: 'what is in it', by: 'Bo', removes: 'office', theirs: intoOffice },
  { what: 'that, answered first,', by: 'Bo', removes: 'office', theirs: intoOffice, isAnsweredFirst: true },
])(
  'a removal that is undone on its way leaves what is written about $what meanwhile',
  async ({ by, removes, theirs, isAnsweredFirst }) => {
    const { environment, door, ada, calm } = await adaAndBo()
    const units = ['office', 'desk'].map((id): Command => {
      const element = { id, kind: 'actor', name: id, lifecycle: 'live', unitTypeId: 'team' }
      return { type: 'element.create', element }
    })
    const were = [create('erp'), line('line', 'erp', 'crm'), ...units]
    await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => were)
    const other = await openHostedPage(environment, by)
    await expect.poll(() => ada.session.current()).toEqual(other.session.current())
    door.hold()
    ada.session.dispatch({ type: 'element.delete', id: removes })
    ada.session.undo()
    const stepId = ada.work.pending()[0]!.changeId
    other.session.dispatch(theirs)
    const written = other.session.current()
    await calm(other)
    const head = await other.hosted.settledAt('sales')
    if (isAnsweredFirst) door.says({ type: 'ack', stepId, seq: head! + 1 })
    door.letGo()
    await calm(ada)
    await expect.poll(() => other.session.current()).toEqual(written)
    expect(ada.work.unresolved()).toEqual([])
  },
)

test.each<{ has: string; isHeld: boolean; turns: readonly ('redo' | 'undo')[] }>([
  { has: 'undone and made again', isHeld: false, turns: ['undo', 'redo'] },
  { has: 'made, undone, made again and undone', isHeld: true, turns: ['undo', 'redo', 'undo'] },
])(
  'what somebody has $has on its way leaves what others write there meanwhile',
  async ({ isHeld, turns }) => {
    const { door, ada, bo, calm } = await adaAndBo()
    if (isHeld) door.hold()
    ada.session.dispatch(update('crm', { name: 'CRM' }))
    await expect.poll(() => named(bo)).toEqual([isHeld ? 'crm: crm' : 'crm: CRM'])
    door.hold()
    for (const turn of turns) ada.session[turn]()
    bo.session.dispatch(update('crm', { name: 'Theirs' }))
    await calm(bo)
    door.letGo()
    await calm(ada)
    expect([named(ada), ada.work.unresolved()]).toEqual([['crm: Theirs'], []])
  },
)

test('a line and a holder of a role go and come back with what somebody removed while they were joined to it', async () => {
  const { environment, door, ada, bo, calm } = await adaAndBo()
  const { scopes } = environment.repositoriesFor('Ada')
  await changeScope(scopes, 'sales', () => [create('erp')])
  await expect.poll(() => [ada, bo].map(({ session }) => session.indexed().elements.size)).toEqual([2, 2])
  door.hold()
  ada.session.dispatch(line('line', 'erp', 'crm'))
  // Of another scope, which keeps it.
  ada.session.dispatch(line('far', 'erp', 'elsewhere'))
  const assignment = { id: 'holder', unitId: 'crm', roleId: 'lead', person: { person: 'ada' } }
  ada.session.dispatch({ type: 'assignment.add', assignment })
  bo.session.dispatch({ type: 'element.delete', id: 'crm' })
  await calm(bo)
  door.letGo()
  await calm(ada)
  const joined = async () => {
    const { relations, assignments = [] } = (await readScope(scopes, 'sales'))!.model
    return [...relations, ...assignments].map(({ id }) => id)
  }
  await expect.poll(joined).toEqual(['far'])
  expect(ada.work.unresolved()).toEqual([])
  bo.session.undo()
  await expect.poll(joined).toEqual(['line', 'far', 'holder'])
})

test.each<{ and: string; goesOn(page: HostedPage): void; asked: number }>([
  {
    and: 'what it was joined to and drawn on',
    goesOn({ session }) {
      session.dispatch({ type: 'element.delete', id: 'erp' })
      session.dispatch({ type: 'diagram.delete', id: 'board' })
    },
    asked: 1,
  },
  { and: 'takes that back', goesOn: ({ session }) => session.undo(), asked: 0 },
])(
  'a comment on an application stands, though somebody who had not seen it removes that and $and',
  async ({ goesOn, asked }) => {
    const { environment, door, ada, bo, calm } = await adaAndBo()
    await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => [
      create('erp'),
      line('line', 'crm', 'erp'),
      { type: 'diagram.create', diagram: toDiagram(landscape('board')) },
      placeOn('board', [{ id: 'crm', zone: 'landscape', x: 0, y: 0 }]),
    ])
    await expect.poll(() => [ada, bo].map(({ session }) => session.indexed().diagrams.size)).toEqual([1, 1])
    door.hold()
    ada.session.dispatch({ type: 'element.delete', id: 'crm' })
    goesOn(ada)
    bo.session.dispatch({ type: 'comment.add', comment })
    await calm(bo)
    door.letGo()
    await calm(ada)
    const { comments, elements, relations } = ada.session.current()
    expect([comments, ada.work.unresolved().length]).toEqual([[comment], asked])
    expect(relations).toHaveLength(elements.length - 1)
  },
)

test.each(['Ada', 'Bo'])(
  'what somebody writes while %s writes there too is one change, and one question once they have left the field',
  async (name) => {
    const { environment, ada, calm } = await adaAndBo()
    let isWriting = true
    const [here, there] = [
      await openHostedPage(environment, 'Bo', { isWriting: () => isWriting }),
      await openHostedPage(environment, name, { isWriting: () => isWriting }),
    ]
    letters(here, 'Knows')
    letters(there, 'Counts')
    ada.session.dispatch(update('crm', { vendor: 'V' }))
    for (const page of [here, there]) {
      await expect.poll(() => page.session.indexed().elements.get('crm')?.vendor).toBe('V')
    }
    letters(here, 'Knows clients')
    expect([says(here), says(there)]).toEqual(['Knows clients', 'Counts'])
    expect(here.work.pending()).toHaveLength(1)

    await there.hosted.settledAt('sales')
    isWriting = false
    await calm(here)
    await expect
      .poll(() => here.work.unresolved())
      .toMatchObject([
        {
          command: update('crm', { description: 'Knows clients' }),
          competing: [{ command: update('crm', { description: 'Counts' }) }],
        },
      ])
    expect(says(here)).toBe('Counts')
    there.session.undo()
    await expect.poll(() => says(here)).toBeUndefined()
  },
)

test.each([
  ['undone', (page: HostedPage) => page.session.undo()],
  ['removed', (page: HostedPage) => page.session.dispatch({ type: 'element.delete', id: 'crm' })],
])('what somebody still writes stays %s', async (_, act) => {
  const { environment, bo, calm } = await adaAndBo()
  let isWriting = true
  const page = await openHostedPage(environment, 'Ada', { isWriting: () => isWriting })
  letters(page, 'Knows')
  act(page)
  isWriting = false
  await calm(page)
  expect([says(page), says(bo)]).toEqual([undefined, undefined])
  expect(page.work.unresolved()).toEqual([])
})

test('a scope is settled with what somebody still writes, also over what has no answer yet', async () => {
  const { environment } = await adaAndBo()
  const page = await openHostedPage(environment, 'Ada', { isWriting: () => true })
  page.session.dispatch(update('crm', { description: 'Sells' }))
  letters(page, 'Knows')
  await page.hosted.settledAt('sales')
  expect(page.work.pending()).toEqual([])
})

test('whoever writes on while the answer to what they wrote is lost is not asked about their own words', async () => {
  const { environment, bo, calm } = await adaAndBo()
  let isDeaf = false
  let lose = () => {}
  const through = (door: Door): Door => ({
    open(hearer) {
      const conversation = door.open({ ...hearer, onFrame: (frame) => isDeaf || hearer.onFrame(frame) })
      lose = () => {
        conversation.close()
        hearer.onLost()
      }
      return conversation
    },
  })
  const page = await openHostedPage(environment, 'Ada', { through })
  page.session.dispatch(create('erp'))
  await calm(page)
  isDeaf = true
  letters(page, 'K')
  await expect.poll(() => says(bo)).toBe('K')
  lose()
  await expect.poll(() => page.work.pending().some(({ state }) => state === 'sent')).toBe(false)
  letters(page, 'Knows clients')
  isDeaf = false
  await calm(page)
  await expect.poll(() => says(bo)).toBe('Knows clients')
  expect([says(page), page.work.unresolved()]).toEqual(['Knows clients', []])
})

test('a page that ends while its work is written down leaves no letters that land over the sentence', async () => {
  const { environment, bo } = await adaAndBo()
  const kept = queueInMemory()
  let [isWriting, isGone] = [true, false]
  const queue: QueueStore = {
    read: kept.read,
    async write(key, record) {
      if (!isGone) await kept.write(key, record)
      await new Promise((over) => setTimeout(over, 400))
    },
  }
  const page = await openHostedPage(environment, 'Ada', { queue, isWriting: () => isWriting })
  letters(page, 'Knows')
  await expect.poll(async () => (await kept.read('')).pending).toHaveLength(1)
  letters(page, 'Knows clients')
  isWriting = false
  await expect.poll(() => says(bo)).toBe('Knows clients')
  isGone = true
  page.close()
  const next = await openHostedPage(environment, 'Ada', { queue: kept })
  await expect.poll(() => next.work.pending()).toEqual([])
  await next.hosted.settledAt('sales')
  expect(says(next)).toBe('Knows clients')
})

test.each(['Ada', 'Bo'])(
  'what is typed over a newer value of %s waits until the person says which holds',
  async (name) => {
    const { environment, ada, bo, calm } = await adaAndBo()
    const other = await openHostedPage(environment, name)
    other.session.dispatch(update('crm', { vendor: 'Newer' }))
    const vendor = ({ session }: HostedPage) => session.indexed().elements.get('crm')?.vendor
    await expect.poll(() => vendor(ada)).toBe('Newer')
    writeTyped(true, () => ada.session.dispatch(update('crm', { vendor: 'Typed' })))
    expect(vendor(ada)).toBe('Newer')
    const [conflict] = ada.work.unresolved()
    expect(conflict).toMatchObject({ competing: [{ by: name.toLowerCase() }] })

    settle(conflict!, { keep: 'mine' }, ada)
    await calm(ada)
    expect(ada.work.unresolved()).toEqual([])
    await expect.poll(() => vendor(bo)).toBe('Typed')
  },
)

test('what nobody asked for is done once more after the changes of others', async () => {
  const { door, ada, bo, calm } = await adaAndBo()
  door.hold()
  ada.session.dispatch({ ...update('crm', { name: 'Tidy' }), unattended: true })
  bo.session.dispatch(update('crm', { name: 'Bo’s' }))
  await calm(bo)
  door.letGo()
  await calm(ada)
  expect(ada.work.unresolved()).toEqual([])
  await expect.poll(() => named(bo)).toEqual(['crm: Tidy'])
})

test('of two records with one id both stand, each with what was done to it', async () => {
  const { door, ada, bo, calm } = await adaAndBo()
  const renamed: unknown[] = []
  ada.session.steps.onRenamed((ids) => renamed.push(ids))
  door.hold()
  ada.session.dispatch(create('shop', 'Ada’s'))
  ada.session.dispatch(line('a', 'shop', 'crm'))
  bo.session.dispatch(create('shop', 'Bo’s'))
  await calm(bo)
  door.letGo()
  await calm(ada)
  expect(renamed).toEqual([{ shop: 'shop-2' }])
  await expect.poll(() => named(bo)).toEqual(['crm: crm', 'shop: Bo’s', 'shop-2: Ada’s'])
  await expect.poll(() => bo.session.indexed().relations.get('a')?.sourceId).toBe('shop-2')
  ada.session.undo()
  ada.session.undo()
  await expect.poll(() => named(bo)).toEqual(['crm: crm', 'shop: Bo’s'])
})

test('a new record does not meet one of the same id that is gone again', async () => {
  const { door, ada, bo, calm } = await adaAndBo()
  door.hold()
  ada.session.dispatch(create('shop', 'Ada’s'))
  bo.session.dispatch(create('shop', 'Bo’s'))
  bo.session.undo()
  await calm(bo)
  door.letGo()
  await calm(ada)
  expect(ada.work.unresolved()).toEqual([])
  await expect.poll(() => named(bo)).toEqual(['crm: crm', 'shop-2: Ada’s'])
})

test('of two new cards on one place, the one that lands later gives way', async () => {
  const { environment, door, ada, bo, calm } = await adaAndBo()
  await changeScope(environment.repositoriesFor('Bo').scopes, 'sales', () => [
    { type: 'diagram.create', diagram: toDiagram(landscape('land')) },
  ])
  for (const { session } of [ada, bo]) await expect.poll(() => session.indexed().diagrams.size).toBe(1)
  const place = { x: 300, y: 200 }
  const add = (id: string) =>
    transaction([create(id), placeOn('land', [{ id, zone: 'landscape', ...place }])])
  door.hold()
  ada.session.dispatch(add('shop'))
  bo.session.dispatch(add('mail'))
  await calm(bo)
  door.letGo()
  const cards = ({ session }: HostedPage) => session.current().diagrams[0]?.geometry?.nodes
  await expect.poll(() => cards(bo)).toMatchObject([{ id: 'mail', ...place }, { id: 'shop' }])
  await expect.poll(() => cards(bo)?.[1]).not.toMatchObject(place)
  await calm(ada)
  expect(cards(ada)).toEqual(cards(bo))
})

test('what one person adds to a list in two tabs at once is all there', async () => {
  const { environment, door, ada, bo, calm } = await adaAndBo()
  const other = await openHostedPage(environment, 'Ada')
  const listed = ({ session }: HostedPage) => session.indexed().elements.get('crm')?.scopes ?? []
  const add = (page: HostedPage, name: string) =>
    page.session.dispatch(update('crm', { scopes: [...listed(page), name] }))
  const allHave = async (...names: string[]) => {
    for (const page of [ada, bo, other]) {
      await calm(page)
      await expect.poll(() => new Set(listed(page))).toEqual(new Set(names))
    }
  }
  door.hold()
  add(ada, 'a')
  add(ada, 'b')
  add(other, 'c')
  await calm(other)
  door.letGo()
  await allHave('a', 'b', 'c')
  ada.session.undo()
  await allHave('a', 'c')
})

test('of two texts that one person writes in two tabs at once, they say which holds', async () => {
  const { environment, door, ada, calm } = await adaAndBo()
  const other = await openHostedPage(environment, 'Ada')
  const vendors = () => [ada, other].map(({ session }) => session.indexed().elements.get('crm')?.vendor)
  door.hold()
  for (const vendor of ['Dra', 'Draft']) ada.session.dispatch(update('crm', { vendor }))
  other.session.dispatch(update('crm', { vendor: 'Other' }))
  await calm(other)
  door.letGo()
  await expect
    .poll(() => ada.work.unresolved())
    .toMatchObject([
      {
        command: update('crm', { vendor: 'Draft' }),
        competing: [{ command: update('crm', { vendor: 'Other' }) }],
      },
    ])
  await calm(ada)
  await expect.poll(vendors).toEqual(['Other', 'Other'])

  settle(ada.work.unresolved()[0]!, { keep: 'mine' }, ada)
  await expect.poll(vendors).toEqual(['Draft', 'Draft'])
  expect([...ada.work.unresolved(), ...other.work.unresolved()]).toEqual([])
})

test('what one person sets of a view in two tabs at once is all there, and of one setting they say which holds', async () => {
  const { environment, door, ada, calm } = await adaAndBo()
  const other = await openHostedPage(environment, 'Ada')
  const view = toDiagram(landscape('view'))
  await changeScope(environment.repositoriesFor('Bo').scopes, 'sales', () => [
    { type: 'diagram.create', diagram: view },
  ])
  const pages = [ada, other]
  const views = () => pages.map(({ session }) => session.indexed().diagrams.get('view'))
  await expect.poll(() => views().every(Boolean)).toBe(true)
  const set = ({ session }: HostedPage, settings: object) =>
    session.dispatch({ type: 'diagram.settings', id: 'view', settings: { name: view.name, ...settings } })
  door.hold()
  set(ada, { author: 'Ada', client: 'Shop', showAspects: true })
  set(other, { author: 'Bo', client: 'Bank', documentDate: '2026-01-01' })
  await calm(other)
  door.letGo()
  const both = {
    name: view.name,
    author: 'Bo',
    client: 'Bank',
    documentDate: '2026-01-01',
    showAspects: true,
  }
  await expect.poll(views).toMatchObject([both, both])
  const mine = { ...both, author: 'Ada', client: 'Shop' }
  expect(ada.work.unresolved()).toMatchObject([{ command: { settings: mine } }])
  settle(ada.work.unresolved()[0]!, { keep: 'mine' }, ada)
  await expect.poll(views).toMatchObject([mine, mine])
})

test('a scope that was put in place whole is read again, and what waited is asked about', async () => {
  const { environment, door, ada, calm } = await adaAndBo()
  const { scopes } = environment.repositoriesFor('Bo')
  door.hold()
  ada.session.dispatch(addDuty('buy'))
  const read = (await readScope(scopes, 'sales'))!
  const content = contentOf({ ...read, model: { ...read.model, elements: [] } })
  landed(await scopes.apply([{ scope: read.id, steps: [stepOf({ type: 'scope.replace', content })] }]))
  await expect.poll(() => named(ada)).toEqual([])
  door.letGo()
  await calm(ada)
  expect(ada.work.unresolved()).toMatchObject([{ command: addDuty('buy'), reason: 'command.overlap' }])
})

test('a scope that was made where another one stood waits for none of its steps', async () => {
  const { environment, ada } = await adaAndBo()
  const { scopes } = environment.repositoriesFor('Ada')
  const made = async () => {
    const id = await ensureScope(scopes, 'shops', { name: 'Shops' })
    await expect.poll(async () => (await readScope(ada.repositories.scopes, 'shops'))?.id).toBe(id)
    return { id, page: await openFollowed(ada.hosted, ada.repositories.scopes, 'shops') }
  }
  const { id, page } = await made()
  page.session.dispatch(create('till'))
  expect(await ada.hosted.settledAt('shops')).toBe(1)
  page.close()
  await scopes.remove(id)
  await made()
  const looks = [true]
  expect(await ada.hosted.settledAt('shops', () => looks.pop() ?? false)).toBe(0)
})

test('what waits goes out under the name of whoever made it, and under no other', async () => {
  const { environment, duties } = await salesServer()
  const queue = queueInMemory()
  const door = heldDoor()
  const ada = await openHostedPage(environment, 'Ada', { queue, ...door })
  door.hold()
  ada.session.dispatch(addDuty('ada'))
  await expect.poll(async () => (await queue.read('')).pending).toHaveLength(1)
  ada.close()

  const bo = await openHostedPage(environment, 'Bo', { queue })
  bo.session.dispatch(addDuty('bo'))
  await expect.poll(() => bo.work.pending()).toEqual([])
  bo.close()
  expect(await duties()).toMatchObject([{ id: 'sell' }, { id: 'bo' }])

  const again = await openHostedPage(environment, 'Ada', { queue })
  await expect.poll(() => again.work.pending()).toEqual([])
  expect(await duties()).toMatchObject([{ id: 'sell' }, { id: 'bo' }, { id: 'ada' }])
})

test('a server that is left and opened again has all that was made in both openings', async () => {
  const { environment, duties } = await salesServer()
  const [queue, door] = [queueInMemory(), heldDoor()]
  const left = await openHostedPage(environment, 'Ada', { queue })
  left.hosted.close()
  // A field may write its words only as it goes.
  left.session.dispatch(addDuty('left'))
  left.close()

  const next = await openHostedPage(environment, 'Ada', { queue, ...door })
  await expect.poll(() => next.work.pending()).toEqual([])
  door.hold()
  next.session.dispatch(addDuty('next'))
  const looks = [true]
  await left.hosted.settledAt('sales', () => looks.pop() ?? false)
  next.close()

  const last = await openHostedPage(environment, 'Ada', { queue })
  await expect.poll(() => last.work.pending()).toEqual([])
  expect(await duties()).toMatchObject([{ id: 'sell' }, { id: 'left' }, { id: 'next' }])
})

test('what got no answer goes out again to its scope, and not to another that took the path', async () => {
  const { environment, door, ada } = await adaAndBo()
  const { scopes } = environment.repositoriesFor('Bo')
  door.hold()
  ada.session.dispatch(create('erp'))
  await environment.stop()
  door.letGo()
  const { id } = (await readScope(scopes, 'sales'))!
  landed(await scopes.move(id, 'shops'))
  await ensureScope(scopes, 'sales', { name: 'Other' })
  ada.hosted.filed(new Map([[id, 'shops']]))

  await environment.start()
  await expect.poll(() => ada.work.pending()).toEqual([])
  const elements = async (path: string) =>
    (await readScope(scopes, path))?.model.elements.map((each) => each.id)
  expect([await elements('shops'), await elements('sales')]).toEqual([['crm', 'erp'], []])
})

test.each([
  { what: 'no command', command: null },
  { what: 'a command without its fields', command: { type: 'element.create', element: null } },
  {
    what: 'a field of the language',
    command: JSON.parse(
      '{"type":"element.update","id":"__proto__","patch":{"__proto__":{"a":1}}}',
    ) as unknown,
  },
])('a step with $what harms nothing', async ({ command }) => {
  const { door, ada, bo, calm } = await adaAndBo()
  door.says({ type: 'step', scope: 'sales', seq: 3, stepId: 'odd', command, by: 'x', at: 0 })
  await expect.poll(() => ada.work.isUnread('sales')).toBe(false)
  bo.session.dispatch(create('erp'))
  await expect.poll(() => named(ada)).toEqual(['crm: crm', 'erp: erp'])
  await calm(ada)
  expect(Object.hasOwn(Object.prototype, 'a')).toBe(false)
})

const decision = (id: string, number: number, signers: readonly string[] = []): Command => {
  const said = { id, number, title: id, status: 'reviewing', date: '2026-01-01', body: '' }
  return { type: 'decision.add', decision: { ...said, signers: signers.map((name) => ({ name })) } }
}
const numbersIn = (session: HostedPage['session']) =>
  [...(session.indexed().decisions?.values() ?? [])].map(({ id, number }) => `${id} ${number}`)

test('two who sign one decision, and write another one each, lose nothing and are not asked', async () => {
  const { environment, door, ada, bo, calm } = await adaAndBo()
  const signersIn = (session: HostedPage['session']) =>
    session.indexed().decisions?.get('asked')?.signers ?? []
  const sign = ({ session }: HostedPage, by: string) => {
    const patch = {
      signers: signersIn(session).map((one) => (one.name === by ? { ...one, verdict: 'approved' } : one)),
    }
    session.dispatch({ type: 'decision.update', id: 'asked', patch })
  }
  const stands = ({ session }: HostedPage) => ({
    signed: signersIn(session).flatMap(({ name, verdict }) => (verdict ? name : [])),
    numbers: numbersIn(session),
  })
  await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => [
    decision('asked', 1, ['Ada', 'Bo']),
  ])
  await expect.poll(() => stands(ada).numbers.length + stands(bo).numbers.length).toBe(2)

  door.hold()
  ada.session.dispatch(decision('ada', 2))
  sign(ada, 'Ada')
  bo.session.dispatch(decision('bo', 2))
  sign(bo, 'Bo')
  await calm(bo)
  door.letGo()
  await calm(ada)
  const both = { signed: ['Ada', 'Bo'], numbers: ['asked 1', 'bo 2', 'ada 3'] }
  await expect.poll(() => [stands(ada), stands(bo)]).toEqual([both, both])
  expect(ada.work.unresolved()).toEqual([])

  bo.session.undo()
  await calm(bo)
  await expect.poll(() => stands(ada)).toEqual({ ...both, signed: ['Ada'] })
})

test.each([
  {
    what: 'a line written while somebody else accepted the decision',
    first: { status: 'accepted' },
    late: { body: 'Not what was accepted' },
    asked: { competing: [{ by: 'bo' }] },
  },
  {
    what: 'a longer text written while somebody else accepted the decision',
    was: { body: 'Ring first.\nOr write.' },
    first: { status: 'accepted' },
    late: { body: 'Ring first.\nNever write.' },
    asked: { reason: 'command.decisionLocked' },
  },
  {
    what: 'a longer text put back while somebody else accepted the decision',
    was: { body: 'Ring first.\nOr write.' },
    first: { status: 'accepted' },
    late: { body: 'Ring first.\nNever write.' },
    how: { put: true },
    asked: { reason: 'command.decisionLocked' },
  },
  {
    what: 'a verdict on words that somebody else has changed meanwhile',
    first: { body: 'Not what was read' },
    late: { status: 'accepted' },
    asked: { competing: [{ by: 'bo' }] },
  },
])('$what is asked about', async ({ was = {}, first, late, how = {}, asked }) => {
  const { environment, door, ada, bo, calm } = await adaAndBo()
  const held = ({ session }: HostedPage) => session.indexed().decisions?.get('asked')
  const update = (patch: object) => ({ type: 'decision.update', id: 'asked', patch })
  await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => [
    decision('asked', 1),
    update(was),
  ])
  await expect.poll(() => [held(ada), held(bo)]).toMatchObject([was, was])

  door.hold()
  ada.session.dispatch({ ...update(late), ...how })
  bo.session.dispatch(update(first))
  await calm(bo)
  door.letGo()
  await calm(ada)
  expect(ada.work.unresolved()).toMatchObject([asked])
  expect(held(ada)).toEqual(held(bo))
  expect(held(ada)).not.toMatchObject(late)
})

test('whoever accepts a principle whose words somebody else has changed meanwhile is asked', async () => {
  const { environment, door, ada, bo, calm } = await adaAndBo()
  const held = ({ session }: HostedPage) => session.indexed().principles?.get('one')
  const update = (patch: object) => ({ type: 'principle.update', id: 'one', patch })
  const aspects = [{ id: 'as', number: 1, text: 'Written once', nature: 'binding' }]
  const principle = { id: 'one', number: 1, title: 'One source', aspects, lastAspect: 1, groups: [] }
  await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => [
    { type: 'principle.add', principle: { ...principle, statement: 'Once', status: 'candidate' } },
  ])
  await expect.poll(() => [held(ada)?.status, held(bo)?.status]).toEqual(['candidate', 'candidate'])

  door.hold()
  ada.session.dispatch(update({ status: 'accepted', acceptedOn: '2026-01-01' }))
  bo.session.dispatch(update({ statement: 'Twice' }))
  await calm(bo)
  door.letGo()
  await calm(ada)
  expect(ada.work.unresolved()).toMatchObject([{ competing: [{ by: 'bo' }] }])
  expect(held(ada)).toMatchObject({ statement: 'Twice', status: 'candidate' })
})

test('of two decisions of one number the later gives way, also when its author has left the scope', async () => {
  const { door, ada, bo, calm } = await adaAndBo()
  door.hold()
  ada.session.dispatch(decision('ada', 1))
  ada.leave()
  bo.session.dispatch(decision('bo', 1))
  await calm(bo)
  door.letGo()
  await expect.poll(() => ada.work.pending()).toEqual([])
  expect(numbersIn(bo.session)).toEqual(['bo 1', 'ada 1'])

  await openFollowed(ada.hosted, ada.repositories.scopes, 'sales')
  await expect.poll(() => numbersIn(bo.session)).toEqual(['bo 1', 'ada 2'])
})

test('a decision that gives way to another one takes the number of no third', async () => {
  const { door, ada, bo, calm } = await adaAndBo()
  door.hold()
  ada.session.dispatch(decision('ada', 1))
  bo.session.dispatch(decision('bo', 1))
  await calm(bo)
  door.letGo()
  door.hold()
  await expect.poll(() => numbersIn(ada.session)).toEqual(['bo 1', 'ada 2'])
  bo.session.dispatch(decision('third', 2))
  await calm(bo)
  door.letGo()
  await expect.poll(() => numbersIn(bo.session)).toEqual(['bo 1', 'ada 3', 'third 2'])
})

test('a new decision gets a number of its own where the removal of the last one is refused', async () => {
  const { door, ada, bo, calm } = await adaAndBo()
  bo.session.dispatch(decision('bo', 1))
  await expect.poll(() => numbersIn(ada.session)).toEqual(['bo 1'])
  door.hold()
  ada.session.dispatch({ type: 'decision.remove', id: 'bo' })
  ada.session.dispatch(decision('ada', 1))
  bo.session.dispatch({ type: 'decision.update', id: 'bo', patch: { title: 'Stays' } })
  await calm(bo)
  door.letGo()
  await calm(ada)
  await expect.poll(() => numbersIn(bo.session)).toEqual(['bo 1', 'ada 2'])
})

test('a new decision gets a number of its own also where it was removed at once, and that is refused', async () => {
  const { door, ada, bo, calm } = await adaAndBo()
  bo.session.dispatch(decision('bo', 1))
  await calm(bo)
  door.hold()
  ada.session.dispatch(decision('ada', 1))
  ada.session.dispatch({ type: 'decision.remove', id: 'ada' })
  door.letGo()
  // The removal goes out once there is something to remove.
  door.hold()
  await expect.poll(() => numbersIn(bo.session)).toEqual(['bo 1', 'ada 1'])
  bo.session.dispatch({ type: 'decision.update', id: 'ada', patch: { title: 'Stays' } })
  await calm(bo)
  door.letGo()
  await calm(ada)
  await expect.poll(() => numbersIn(bo.session)).toEqual(['bo 1', 'ada 2'])
})

test('a number given anew is told apart once more where the decision was removed and put back meanwhile', async () => {
  const { door, ada, bo, calm } = await adaAndBo()
  bo.session.dispatch(decision('bo', 1))
  await calm(bo)
  door.hold()
  ada.session.dispatch(decision('ada', 1))
  door.letGo()
  // The other number for it goes out once it has landed.
  door.hold()
  await expect.poll(() => numbersIn(ada.session)).toEqual(['bo 1', 'ada 2'])
  bo.session.dispatch(decision('third', 2))
  bo.session.dispatch({ type: 'decision.remove', id: 'ada' })
  await calm(bo)
  bo.session.undo()
  await expect.poll(() => numbersIn(ada.session)).toEqual(['bo 1', 'third 2', 'ada 3'])
  bo.session.dispatch(decision('fourth', 4))
  await calm(bo)
  door.letGo()
  await calm(ada)
  await expect.poll(() => numbersIn(bo.session)).toEqual(['bo 1', 'third 2', 'ada 5', 'fourth 4'])
})

test('a new decision gets a number of its own also while the scope is read anew', async () => {
  const { door, ada, bo, calm } = await adaAndBo()
  bo.session.dispatch(decision('bo', 1))
  await calm(bo)
  ada.session.dispatch(decision('ada', 1))
  door.says({ type: 'gap', scope: 'sales', head: 3 })
  await calm(ada)
  await expect.poll(() => numbersIn(bo.session)).toEqual(['bo 1', 'ada 2'])
})

test('a new decision gets a number of its own also where its page missed how it landed', async () => {
  const { environment, door, ada, bo, calm } = await adaAndBo()
  bo.session.dispatch(decision('bo', 1))
  await expect.poll(() => numbersIn(ada.session)).toEqual(['bo 1'])
  door.deafen(true)
  ada.session.dispatch(decision('ada', 1))
  await expect.poll(() => numbersIn(bo.session)).toEqual(['bo 1', 'ada 1'])
  environment.loseLog()
  environment.cutConnections()
  door.deafen(false)
  await calm(ada)
  await expect.poll(() => numbersIn(bo.session)).toEqual(['bo 1', 'ada 2'])
})

test('whoever renames what their other tab removed and put back is not asked about their own earlier name', async () => {
  const { environment, door, ada, calm } = await adaAndBo()
  const other = await openHostedPage(environment, 'Ada')
  door.hold()
  ada.session.dispatch(update('crm', { name: 'One' }))
  other.session.dispatch({ type: 'element.delete', id: 'crm' })
  await calm(other)
  await expect.poll(() => named(ada)).toEqual([])
  other.session.undo()
  await calm(other)
  await expect.poll(() => named(ada)).toEqual(['crm: crm'])
  ada.session.dispatch(update('crm', { name: 'Two' }))
  door.letGo()
  await calm(ada)
  expect(ada.work.unresolved()).toEqual([])
  await expect.poll(() => [named(ada), named(other)]).toEqual([['crm: Two'], ['crm: Two']])
})

test('two who save one drawing at once have both drawn in it, and each can take back their own', async () => {
  const { environment, door, ada, bo, calm } = await adaAndBo()
  const drawing = (...shapes: readonly string[]) => {
    const cells = shapes
      .map((shape) => shape.split('='))
      .map(([id, label = id]) => `<mxCell id="${id}" value="${label}" vertex="1" parent="1"/>`)
      .join('')
    return { xml: EMPTY_DRAWING_XML.replace('</root>', `${cells}</root>`), picture: shapes.join(), links: [] }
  }
  const draw = ({ session }: HostedPage, ...shapes: readonly string[]) =>
    session.dispatch({ type: 'diagram.update', id: 'flow', patch: { drawing: drawing(...shapes) } })
  const drawn = ({ session }: HostedPage) =>
    drawnShapes(session.indexed().diagrams.get('flow')?.drawing?.xml ?? '').map(({ label }) => label)
  const flow = toDiagram({ id: 'flow', kind: 'drawing', name: 'Flow', members: [], drawing: drawing('both') })
  await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => [
    { type: 'diagram.create', diagram: flow },
  ])
  await expect.poll(() => [drawn(ada), drawn(bo)]).toEqual([['both'], ['both']])

  door.hold()
  draw(ada, 'both', 'ada')
  draw(bo, 'both', 'bo')
  await calm(bo)
  door.letGo()
  await calm(ada)
  await expect.poll(() => drawn(bo).toSorted()).toEqual(['ada', 'bo', 'both'])
  expect(ada.work.unresolved()).toEqual([])

  bo.session.undo()
  await calm(bo)
  await expect.poll(() => drawn(ada).toSorted()).toEqual(['ada', 'both'])

  // Both name one shape, and draw another each: only the name is in dispute.
  door.hold()
  draw(ada, 'ada', 'both=Ada’s', 'more')
  draw(bo, 'ada', 'both=Bo’s', 'other')
  await calm(bo)
  door.letGo()
  await calm(ada)
  const [conflict] = ada.work.unresolved()
  settle(conflict!, { keep: 'theirs' }, ada)
  await calm(ada)
  expect(ada.work.unresolved()).toEqual([])
  await expect.poll(() => drawn(bo).toSorted()).toEqual(['Bo’s', 'ada', 'more', 'other'])
})

test.each(['Ada', 'Bo'])(
  'beside %s other lines of one text can be written, and each side can take back its own',
  async (name) => {
    const { environment, door, ada, calm } = await adaAndBo()
    const bo = await openHostedPage(environment, name)
    writeLines(bo, 'Keeps', 'and', 'finds')
    await expect.poll(() => says(ada)).toBe('Keeps\nand\nfinds')
    door.hold()
    writeLines(ada, 'Keeps clients', 'and', 'finds')
    writeLines(bo, 'Keeps', 'and', 'finds letters')
    await calm(bo)
    door.letGo()
    await calm(ada)
    await expect.poll(() => says(bo)).toBe('Keeps clients\nand\nfinds letters')
    expect(ada.work.unresolved()).toEqual([])

    bo.session.undo()
    await calm(bo)
    await expect.poll(() => says(ada)).toBe('Keeps clients\nand\nfinds')
  },
)

test('whoever writes on in lines that they pasted loses none of them to what others wrote there', async () => {
  const { environment, bo, calm } = await adaAndBo()
  bo.session.dispatch(update('crm', { description: 'Keeps' }))
  let isWriting = true
  const page = await openHostedPage(environment, 'Ada', { isWriting: () => isWriting })
  await expect.poll(() => says(page)).toBe('Keeps')
  const [pasted, written] = ['Keeps\n\nclients\n\n', 'Keeps\n\nclients\n\n\nand']
  for (const description of [pasted, written]) {
    page.session.dispatch({ ...update('crm', { description }), coalesce: fieldEdit('crm', 'description') })
  }
  bo.session.dispatch(update('crm', { description: 'Finds\n\n' }))
  await calm(bo)
  isWriting = false
  await calm(page)
  expect(page.work.unresolved()).toMatchObject([{ command: update('crm', { description: written }) }])
})

test.each(['Ada', 'Bo'])('of lines written in several steps beside %s, none goes unasked', async (name) => {
  const { environment, door, ada, calm } = await adaAndBo()
  const other = await openHostedPage(environment, name)
  writeLines(other, 'Keeps', 'and', 'finds')
  await expect.poll(() => says(ada)).toBe('Keeps\nand\nfinds')
  door.hold()
  writeLines(ada, 'Keeps clients', 'and', 'finds')
  writeLines(ada, 'Keeps clients', 'and', 'finds letters')
  writeLines(other, 'Keeps', 'and', 'finds bills')
  await calm(other)
  door.letGo()
  await calm(ada)
  expect(ada.work.unresolved()).toMatchObject([
    {
      command: update('crm', { description: 'Keeps clients\nand\nfinds letters' }),
      competing: [{ command: update('crm', { description: 'Keeps\nand\nfinds bills' }) }],
    },
  ])
  await expect.poll(() => says(other)).toContain('finds bills')
})
