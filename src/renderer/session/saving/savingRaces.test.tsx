import { waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { placeOn } from '#renderer/model/boards/boardCommands.ts'
import { type Command, transaction } from '#renderer/model/commands/command.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { type OpenScope, openScope, type ScopeOptions } from '#test/drivers/scopeDriver.tsx'

const application = (id: string) => ({ id, kind: 'application', name: id, lifecycle: 'live' }) as const
const create = (id: string): Command => ({ type: 'element.create', element: application(id) })
const rename = (id: string, name: string): Command => ({ type: 'element.update', id, patch: { name } })
const logo = (key: string) => ({ key, label: key, url: 'data:,' })

const opened = (options: ScopeOptions = {}) =>
  openScope({ ...options, model: { elements: [application('crm'), application('mail')] } })

const namesIn = ({ elements }: Pick<StoredModel, 'elements'>) => elements.map(({ name }) => name)
const names = ({ session }: OpenScope) => namesIn(session.model)
const storedNames = async (scope: OpenScope) => namesIn((await scope.stored()).model)
const status = ({ document }: OpenScope) => document.status

/** Brings the scope to the question which version stays: it was renamed here and elsewhere. */
async function inConflict(options?: ScopeOptions): Promise<OpenScope> {
  const scope = await opened(options)
  scope.dispatch(create('first'))
  await scope.written()
  const write = scope.holdNext('apply')
  scope.dispatch(rename('crm', 'Mine'))
  await write.reached
  await scope.elsewhere(rename('mail', 'Theirs'))
  await scope.act(write.goOn)
  await waitFor(() => expect(status(scope)).toBe('conflict'))
  return scope
}

test('what is typed while a write is under way is written next, once', async () => {
  const scope = await opened()
  const write = scope.holdNext('apply', 'end')
  scope.dispatch(create('one'))
  await write.reached
  scope.dispatch(create('two'))
  scope.undo()
  scope.redo()
  await scope.act(write.goOn)
  await scope.written()
  expect(await storedNames(scope)).toEqual(['crm', 'mail', 'one', 'two'])
  expect([scope.session.journal.unwritten(), scope.held()]).toEqual([[], 0])
})

test('logos that are put back as they were when the scope was opened are written too', async () => {
  const scope = await opened()
  const { logoLibrary } = scope.session
  const set = (logos: typeof logoLibrary) => scope.act(() => scope.session.setLogoLibrary(logos))
  const stored = async () => (await scope.stored()).logoLibrary
  await set([logo('acme')])
  await waitFor(async () => expect(await stored()).toHaveLength(1))
  await set(logoLibrary)
  await waitFor(async () => expect(await stored()).toEqual([]))
})

test('what a page had not written when it went is there on the next one', async () => {
  const scope = await opened()
  scope.dispatch(create('written'))
  await scope.written()
  const write = scope.holdNext('apply', 'end')
  scope.dispatch(create('unheard'))
  await write.reached
  scope.dispatch(rename('unheard', 'Typed'))
  await scope.act(() => scope.session.setLogoLibrary([logo('acme')]))
  await scope.act(() => scope.session.setUnitType('team'))

  const next = await scope.nextPage()
  expect(names(next)).toEqual(['crm', 'mail', 'written', 'Typed'])
  expect(next.session.logoLibrary).toEqual([logo('acme')])
  expect(next.session.unitTypeId).toBe('team')
})

test('a question left open when the page goes costs neither side its work', async () => {
  const next = await (await inConflict()).nextPage()
  expect(names(next)).toEqual(['Mine', 'Theirs', 'first'])
})

test('keeping mine lands it over theirs, with all that is typed until that is done', async () => {
  const scope = await inConflict()
  const write = scope.holdNext('apply', 'end')
  const read = scope.holdNext('state', 'end')
  await scope.act(scope.document.keepMine)
  await write.reached
  scope.dispatch(create('duringWrite'))
  await scope.act(write.goOn)
  await read.reached
  scope.dispatch(create('duringRead'))
  await scope.act(() => scope.session.setLogoLibrary([logo('acme')]))
  await scope.act(() => scope.session.setUnitType('team'))
  await scope.act(read.goOn)

  await scope.written()
  const all = ['Mine', 'Theirs', 'first', 'duringWrite', 'duringRead']
  expect([names(scope), await storedNames(scope)]).toEqual([all, all])
  expect(await scope.stored()).toMatchObject({ logoLibrary: [logo('acme')], unitTypeId: 'team' })
  scope.undo()
  expect(names(scope)).toEqual(all.slice(0, -1))
})

test('what others write while mine is kept is shown too', async () => {
  const scope = await inConflict()
  const read = scope.holdNext('state', 'end')
  await scope.act(scope.document.keepMine)
  await read.reached
  await scope.elsewhere(rename('mail', 'Theirs again'))
  await scope.act(read.goOn)
  await waitFor(() => expect(names(scope)).toEqual(['Mine', 'Theirs again', 'first']))
  expect(status(scope)).toBe('clean')
})

test('what others removed comes back where mine needs it, beside all else that they wrote', async () => {
  const mark = { check: 'check.proposal', key: 'mail', on: '2026-01-01', reason: 'Theirs' }
  const line = { id: 'line', type: 'flow', sourceId: 'crm', targetId: 'mail' }
  const scope = await opened()
  scope.dispatch({ type: 'relation.create', relation: line })
  scope.dispatch({ type: 'element.create', element: application('old') })
  await scope.written()
  const write = scope.holdNext('apply')
  scope.dispatch(rename('crm', 'Mine'))
  scope.dispatch({ type: 'checkMark.add', mark: { ...mark, reason: 'Mine' } })
  await write.reached
  await scope.elsewhere(
    { type: 'element.delete', id: 'crm' },
    { type: 'element.delete', id: 'old' },
    create('theirs'),
    { type: 'checkMark.add', mark: { ...mark, key: 'theirs' } },
    { type: 'scope.describe', patch: { relevantTo: [{ path: 'hr' }] } },
  )
  await scope.act(write.goOn)
  await scope.act(scope.document.keepMine)
  await scope.written()
  const stored = await scope.stored()
  expect(stored).toMatchObject({ relevantTo: [{ path: 'hr' }], model: { relations: [line] } })
  expect(namesIn(stored.model).toSorted()).toEqual(['Mine', 'mail', 'theirs'])
  expect(stored.model.checkMarks?.map(({ key }) => key).toSorted()).toEqual(['mail', 'theirs'])
})

test('where both wrote one verdict mine holds, and all else that others wrote stays', async () => {
  const mark = { check: 'check.proposal', key: 'mail', on: '2026-01-01', reason: 'Theirs' }
  const scope = await opened()
  scope.dispatch(create('first'))
  await scope.written()
  const write = scope.holdNext('apply')
  scope.dispatch({ type: 'checkMark.add', mark: { ...mark, reason: 'Mine' } })
  await write.reached
  await scope.elsewhere({ type: 'checkMark.add', mark }, create('theirs'))
  await scope.act(write.goOn)
  await scope.act(scope.document.keepMine)
  await scope.written()
  const { model } = await scope.stored()
  expect([namesIn(model), model.checkMarks]).toEqual([
    ['crm', 'mail', 'first', 'theirs'],
    [{ ...mark, reason: 'Mine' }],
  ])
})

test('a choice made while the write it is about still runs is not asked for again', async () => {
  const scope = await opened()
  scope.dispatch(create('first'))
  await scope.written()
  const write = scope.holdNext('apply')
  scope.dispatch(rename('crm', 'Mine'))
  await write.reached
  await scope.elsewhere(rename('mail', 'Theirs'))
  await scope.act(scope.document.keepMine)
  await scope.act(write.goOn)
  await scope.written()
  expect([names(scope), await storedNames(scope)]).toEqual(Array(2).fill(['Mine', 'Theirs', 'first']))
})

test('taking theirs gives up mine, but not what is typed while it is read, and read again', async () => {
  const scope = await inConflict()
  await scope.act(() => scope.session.setLogoLibrary([logo('mine')]))
  const read = scope.holdNext('state', 'end')
  const taking = scope.act(scope.document.takeTheirs)
  await read.reached
  scope.dispatch(create('typed'))
  await scope.act(() => scope.session.setLogoLibrary((logos) => [...logos, logo('typed')]))
  await scope.elsewhere(rename('mail', 'Theirs again'))
  read.goOn()
  expect(await taking).toBe(true)
  await scope.written()
  const all = ['crm', 'Theirs again', 'first', 'typed']
  expect([names(scope), await storedNames(scope)]).toEqual([all, all])
  expect(scope.session.logoLibrary).toEqual([logo('typed')])
})

test('what was typed over theirs and never written does not cover what others write until the next page', async () => {
  const scope = await inConflict()
  const read = scope.holdNext('state', 'end')
  const taking = scope.act(scope.document.takeTheirs)
  await read.reached
  scope.dispatch(rename('first', 'Typed'))
  const write = scope.holdNext('apply')
  read.goOn()
  await taking
  await write.reached
  await scope.quietly(rename('first', 'Theirs too'))
  expect(names(await scope.nextPage())).toEqual(['crm', 'Theirs', 'Theirs too'])
})

test('what is typed while theirs is taken and finds no place there is told as not written', async () => {
  const scope = await inConflict()
  const read = scope.holdNext('state')
  const taking = scope.act(scope.document.takeTheirs)
  await read.reached
  scope.dispatch(rename('first', 'Typed'))
  await scope.elsewhere({ type: 'element.delete', id: 'first' })
  read.goOn()
  await taking
  expect(names(scope)).toEqual(['crm', 'Theirs'])
  expect(scope.notWritten()).toMatchObject([{ scope: 'sales', summary: { to: 'Typed' } }])
})

test('what is typed while taking theirs waits for a write is not given up', async () => {
  const scope = await opened()
  const write = scope.holdNext('apply', 'end')
  scope.dispatch(rename('crm', 'Written'))
  await write.reached
  await scope.elsewhere(rename('mail', 'Theirs'))
  const taking = scope.act(scope.document.takeTheirs)
  scope.dispatch(create('typed'))
  write.goOn()
  expect(await taking).toBe(true)
  await scope.written()
  expect([names(scope), await storedNames(scope)]).toEqual(Array(2).fill(['Written', 'Theirs', 'typed']))
})

test('a choice for mine ends with taking theirs: the next edit meets what others write', async () => {
  const scope = await inConflict({ writeAfterMs: 20 })
  await scope.act(scope.document.keepMine)
  expect(await scope.act(scope.document.takeTheirs)).toBe(true)
  const write = scope.holdNext('apply')
  scope.dispatch(rename('crm', 'Later'))
  await write.reached
  await scope.elsewhere(rename('crm', 'Elsewhere'))
  await scope.act(write.goOn)
  await waitFor(() => expect(status(scope)).toBe('conflict'))
  expect(await storedNames(scope)).toEqual(['Elsewhere', 'Theirs', 'first'])
})

test('two cards that were put on one place at the same time both stay in sight', async () => {
  const land = { id: 'land', kind: 'layer7', name: 'Land', members: [], geometry: { nodes: [] } } as const
  const elements = ['crm', 'mail'].map(application)
  const scope = await openScope({ model: { elements, diagrams: [land] } })
  scope.dispatch(create('first'))
  await scope.written()
  const write = scope.holdNext('apply')
  scope.dispatch(placeOn('land', [{ id: 'crm', x: 300, y: 200 }]))
  await write.reached
  await scope.elsewhere(placeOn('land', [{ id: 'mail', x: 300, y: 200 }]))
  await scope.act(write.goOn)
  await scope.act(scope.document.keepMine)
  await scope.written()

  const [board] = (await scope.stored()).model.diagrams
  const [theirs, mine] = ['mail', 'crm'].map((id) => board!.geometry!.nodes.find((node) => node.id === id)!)
  expect(theirs).toMatchObject({ x: 300, y: 200 })
  expect([mine!.x, mine!.y]).not.toEqual([300, 200])
  expect(scope.session.model.diagrams).toEqual([board])
})

test('what others put under a function that mine removes stays in sight', async () => {
  const area = { ...application('sell'), kind: 'function' } as const
  const scope = await openScope({ model: { elements: [area] } })
  scope.dispatch(create('first'))
  await scope.written()
  const write = scope.holdNext('apply')
  scope.dispatch({ type: 'element.delete', id: 'sell' })
  await write.reached
  const below = { ...area, id: 'sign', parentId: 'sell' }
  await scope.elsewhere({ type: 'element.create', element: below })
  await scope.act(write.goOn)
  await scope.act(scope.document.keepMine)
  await scope.written()
  const { elements } = (await scope.stored()).model
  expect(elements.map(({ id, parentId }) => [id, parentId])).toEqual([
    ['first', undefined],
    ['sign', undefined],
  ])
})

test('a write that ends after another scope was put here takes nothing of its steps', async () => {
  const scope = await opened()
  scope.dispatch(create('first'))
  await scope.written()
  const write = scope.holdNext('apply', 'end')
  scope.dispatch(create('before'))
  await write.reached
  await scope.act(async () => {
    scope.session.adopt(await scope.stored(), false)
  })
  scope.dispatch(create('after'))
  await scope.act(write.goOn)
  await scope.written()
  expect(await storedNames(scope)).toEqual(['crm', 'mail', 'first', 'before', 'after'])
})

test('a write that meets a change nobody told of writes over nothing, and asks', async () => {
  const scope = await opened()
  scope.dispatch(create('first'))
  await scope.written()
  await scope.quietly(rename('crm', 'Theirs'))
  scope.dispatch(rename('crm', 'Mine'))
  await waitFor(() => expect(status(scope)).toBe('conflict'))
  expect(await storedNames(scope)).toEqual(['Theirs', 'mail', 'first'])
})

test('the first write asks too where others have removed what it is about', async () => {
  const scope = await opened()
  await scope.quietly({ type: 'element.delete', id: 'crm' })
  scope.dispatch(rename('crm', 'Mine'))
  await waitFor(() => expect(status(scope)).toBe('conflict'))
  scope.dispatch(rename('mail', 'Also mine'))
  await scope.act(scope.document.keepMine)
  await scope.written()
  expect((await storedNames(scope)).toSorted()).toEqual(['Also mine', 'Mine'])
})

test('a write that fails stays, and what is left when the scope is closed can be tried again', async () => {
  const scope = await opened()
  scope.offline()
  scope.dispatch(create('kept'))
  await waitFor(() => expect(scope.document.saveFailed).toBe(true))
  expect(scope.document.unwritten()).toMatchObject([{ key: 'activity.elementAdded', name: 'kept' }])
  await expect(scope.document.flush()).rejects.toThrow('shell.folderUnavailable')

  await scope.leave()
  expect(scope.notWritten()).toMatchObject([{ scope: 'sales', summary: { name: 'kept' } }])
  expect(await scope.refused.retry()).toBe(false)
  scope.online()
  expect(await scope.refused.retry()).toBe(true)
  expect(await storedNames(scope)).toEqual(['crm', 'mail', 'kept'])
})

test('another try after the scope was left brings what this person changed of a list, and no older one', async () => {
  const scope = await opened()
  const serves = (...scopes: string[]): Command => ({ type: 'element.update', id: 'crm', patch: { scopes } })
  scope.dispatch(serves('old'))
  await scope.act(() => scope.session.setLogoLibrary([logo('old')]))
  await scope.written()
  scope.offline()
  scope.dispatch(serves('old', 'mine'))
  await scope.act(() => scope.session.setLogoLibrary([logo('old'), logo('mine')]))
  await scope.leave()
  await waitFor(() => expect(scope.notWritten()).toHaveLength(2))

  const described = { type: 'scope.describe', patch: { logoLibrary: [logo('old'), logo('theirs')] } }
  await scope.quietly(serves('old', 'theirs'), described)
  scope.online()
  expect(await scope.refused.retry()).toBe(true)
  const { logoLibrary, model } = await scope.stored()
  expect(logoLibrary.map(({ key }) => key)).toEqual(['old', 'theirs', 'mine'])
  expect(model.elements[0]?.scopes?.toSorted()).toEqual(['mine', 'old', 'theirs'])
})

test('what was put back after the scope was left does not return with the next page', async () => {
  const scope = await opened()
  scope.offline()
  scope.dispatch(create('given up'))
  scope.dispatch(create('kept'))
  await scope.leave()
  await waitFor(() => expect(scope.notWritten()).toHaveLength(2))
  scope.refused.forget(scope.notWritten()[0]!.id)
  expect(names(await scope.nextPage())).toEqual(['crm', 'mail', 'kept'])
})

test('what still waits after another try of the change before it is there on the next page', async () => {
  const scope = await opened()
  scope.offline()
  scope.dispatch(rename('crm', 'Named'))
  scope.dispatch({ type: 'element.update', id: 'crm', patch: { description: 'Described' } })
  await scope.leave()
  await waitFor(() => expect(scope.notWritten()).toHaveLength(2))
  scope.online()
  expect(await scope.refused.retry(scope.notWritten()[0]!.id)).toBe(true)
  const next = await scope.nextPage()
  expect((await next.stored()).model.elements[0]).toMatchObject({ name: 'Named', description: 'Described' })
})

test('a decision of another try gets a number of its own', async () => {
  const scope = await opened()
  const add = (id: string): Command => ({
    type: 'decision.add',
    decision: { id, number: 1, title: id, status: 'reviewing', date: '2026-01-01', body: '', signers: [] },
  })
  scope.offline()
  scope.dispatch(add('mine'))
  await scope.leave()
  await waitFor(() => expect(scope.notWritten()).toHaveLength(1))
  await scope.quietly(add('theirs'))
  scope.online()
  expect(await scope.refused.retry()).toBe(true)
  const { decisions = [] } = (await scope.stored()).model
  expect(decisions.map(({ id, number }) => [id, number])).toEqual([
    ['theirs', 1],
    ['mine', 2],
  ])
})

test('a scope left at once is still written', async () => {
  const scope = await opened({ writeAfterMs: 10_000 })
  scope.dispatch(create('quick'))
  await scope.leave()
  await waitFor(async () => expect(await storedNames(scope)).toContain('quick'))
  expect(scope.notWritten()).toEqual([])
})

test('the screen follows a change that lands after all, unless something is typed meanwhile', async () => {
  const scope = await opened()
  const lands = async () => {
    scope.refused.add({ cause: 'no', scope: 'sales', retry: async () => true })
    await scope.act(() => scope.refused.retry())
  }
  await scope.quietly(rename('mail', 'Landed'))
  await lands()
  await waitFor(() => expect(names(scope)).toEqual(['crm', 'Landed']))

  await scope.quietly(rename('mail', 'Again'))
  const read = scope.holdNext('state', 'end')
  await lands()
  await read.reached
  scope.dispatch(rename('crm', 'Typed'))
  await scope.act(read.goOn)
  await waitFor(() => expect(status(scope)).toBe('conflict'))
  expect(names(scope)).toEqual(['Typed', 'Landed'])
})

test('a source that sends the steps itself gets one session for each model, and is asked nothing', async () => {
  const bound: (string | undefined)[] = []
  const letGo = vi.fn()
  const heard = vi.fn()
  const scope = await opened({
    sourceStatus: ({ status: own }) => own,
    onScopeSession({ openedFrom, steps, alsoHere }) {
      bound.push(openedFrom)
      alsoHere([`Bo, ${bound.length}`])
      const stop = steps.onChange(heard)
      return () => {
        stop()
        letGo()
      }
    },
  })
  scope.dispatch(rename('crm', 'Sent'))
  expect([bound.length, heard.mock.calls.length, scope.session.journal.unwritten().length]).toEqual([1, 1, 0])

  const write = scope.holdNext('apply')
  await scope.act(() => scope.session.setLogoLibrary([logo('mine')]))
  await write.reached
  await scope.quietly(rename('mail', 'Theirs'), {
    type: 'scope.describe',
    patch: { logoLibrary: [logo('theirs')] },
  })
  await scope.act(write.goOn)
  await waitFor(async () =>
    expect((await scope.stored()).logoLibrary).toEqual([logo('theirs'), logo('mine')]),
  )
  await scope.written()
  expect(names(scope)).toEqual(['crm', 'Theirs'])
  expect(bound.at(-1)).not.toBe(bound[0])
  expect([letGo.mock.calls.length, scope.others]).toEqual([bound.length - 1, [`Bo, ${bound.length}`]])
})

test('keeping mine loses no verdict, and gives a new decision a number of its own', async () => {
  const decision = (id: string, number: number, signers: readonly object[] = []) => ({
    id,
    number,
    title: id,
    status: 'reviewing',
    date: '2026-01-01',
    body: '',
    signers,
  })
  const add = (id: string, number: number): Command => ({
    type: 'decision.add',
    decision: decision(id, number),
  })
  const sign = (...verdicts: readonly (string | undefined)[]): Command => ({
    type: 'decision.update',
    id: 'asked',
    patch: { signers: ['Ada', 'Bo'].map((name, at) => ({ name, verdict: verdicts[at] })) },
  })
  // Joined folders brought one number twice.
  const decisions = [decision('asked', 1, [{ name: 'Ada' }, { name: 'Bo' }]), decision('joined', 1)]
  const scope = await openScope({ model: { decisions: decisions as never } })
  const write = scope.holdNext('apply')
  scope.dispatch(sign('approved'))
  scope.dispatch(add('mine', 2))
  await write.reached
  await scope.elsewhere(sign(undefined, 'rejected'), add('theirs', 2))
  await scope.act(write.goOn)
  await scope.act(scope.document.keepMine)

  const numbersOf = ({ decisions: held = [] }: Pick<StoredModel, 'decisions'>) =>
    Object.fromEntries(held.map(({ id, number }) => [id, number]))
  const apart = { asked: 1, joined: 1, theirs: 2, mine: 3 }
  await waitFor(async () => expect(numbersOf((await scope.stored()).model)).toEqual(apart))
  expect(numbersOf(scope.session.model)).toEqual(apart)
  expect((await scope.stored()).model.decisions?.[0]?.signers).toEqual([
    { name: 'Ada', verdict: 'approved' },
    { name: 'Bo', verdict: 'rejected' },
  ])
})

const accepts = { status: 'accepted', date: '2026-02-02' }
const writes = { body: 'Never write' }

test.each([
  { what: 'words written on a decision that was accepted elsewhere', theirs: accepts, mine: writes },
  { what: 'a verdict on words that were changed elsewhere', theirs: writes, mine: accepts },
  { what: 'the removal of a decision that was accepted elsewhere', theirs: accepts, mine: undefined },
])('$what does not land, and all else does', async ({ theirs, mine }) => {
  const asked = {
    id: 'asked',
    number: 1,
    title: 'Ask',
    status: 'reviewing',
    date: '2026-01-01',
    body: 'Ring',
  }
  const change = (patch?: object): Command =>
    patch ? { type: 'decision.update', id: 'asked', patch } : { type: 'decision.remove', id: 'asked' }
  const decisions = [{ ...asked, signers: [] }] as never
  const standing = { ...asked, signers: [], ...theirs }

  const first = await openScope({ model: { decisions } })
  await first.quietly(change(theirs))
  first.dispatch(change(mine))
  await waitFor(() => expect(first.notWritten()).toHaveLength(1))
  expect(await first.refused.retry()).toBe(false)
  expect((await first.stored()).model.decisions).toEqual([standing])
  // Once it was read again, the same verdict on the newer words leaves nothing to wait for.
  await first.quietly(change(accepts))
  expect(await first.refused.retry()).toBe(mine === accepts)

  // Where both have made a record of one id, the scope is stated anew.
  for (const alsoTheirs of [[], [create('mail')]]) {
    const kept = await openScope({ model: { decisions } })
    kept.dispatch(create('crm'))
    await kept.written()
    for (const command of [change(theirs), ...alsoTheirs]) await kept.elsewhere(command)
    kept.dispatch(change(mine))
    kept.dispatch(create('mail'))
    await kept.act(kept.document.keepMine)
    await kept.written()
    expect((await kept.stored()).model).toMatchObject({ decisions: [standing], elements: [{}, {}] })
    expect([kept.session.model.decisions, kept.notWritten().length]).toEqual([[standing], 1])
  }
})

test('a decision whose words were changed elsewhere is not closed by what replaces it either', async () => {
  const decisions = ['old', 'new'].map((id, at) => ({
    id,
    number: at + 1,
    title: id,
    status: 'reviewing',
    date: '2026-01-01',
    body: 'Ring',
    signers: [],
  }))
  const update = (id: string, patch: object): Command => ({ type: 'decision.update', id, patch })
  const scope = await openScope({ model: { decisions } as never })
  scope.dispatch(create('crm'))
  await scope.written()
  await scope.elsewhere(update('old', writes))
  scope.dispatch(update('old', accepts))
  const replaced = update('old', { status: 'superseded', supersededBy: 'new' })
  scope.dispatch(transaction([update('new', accepts), replaced]))
  await scope.act(scope.document.keepMine)
  await scope.written()
  expect((await scope.stored()).model.decisions).toEqual([{ ...decisions[0], ...writes }, decisions[1]])
  expect(scope.notWritten()).toHaveLength(2)
})

test('a principle that was accepted elsewhere keeps its words, also where mine is kept', async () => {
  const aspects = [{ id: 'as', number: 1, text: 'Written once', nature: 'binding' }]
  const one = {
    id: 'one',
    number: 1,
    title: 'One source',
    statement: 'Once',
    aspects,
    lastAspect: 1,
    groups: [],
  }
  const update = (patch: object): Command => ({ type: 'principle.update', id: 'one', patch })
  const scope = await openScope({ model: { principles: [{ ...one, status: 'candidate' }] as never } })
  scope.dispatch(create('crm'))
  await scope.written()
  await scope.elsewhere(update({ status: 'accepted' }))
  scope.dispatch(update({ statement: 'Twice' }))
  await scope.act(scope.document.keepMine)
  await scope.written()
  expect((await scope.stored()).model.principles).toEqual([{ ...one, status: 'accepted' }])
  expect(scope.notWritten()).toHaveLength(1)
})
