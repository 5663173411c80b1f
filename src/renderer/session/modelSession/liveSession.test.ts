import { expect, test, vi } from 'vitest'

import { writeTyped } from '#renderer/kit/drafts/writeTyped.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import { agentRun, putBackRun } from '#renderer/model/history/agentRun.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { SessionChange } from '#renderer/shell/sources/scopeSession.ts'

import { liveSession, type SessionAsks } from './liveSession.ts'
import type { AdoptedScope, JournalStep } from './modelSession.ts'
import { renamedBy } from './renamedBy.ts'
import { HISTORY_CAP } from './undoStack.ts'

const application = (id: string) => ({ id, kind: 'application', name: id, lifecycle: 'live' }) as const
const board = (id: string, applicationElementId?: string) =>
  ({
    id,
    kind: applicationElementId ? 'container' : 'layer7',
    name: id,
    members: [],
    geometry: { nodes: [] },
    ...(applicationElementId && { applicationElementId }),
  }) as const

const model: StoredModel = {
  name: 'Sales',
  elements: [application('crm'), application('mail')],
  relations: [],
  diagrams: [board('inside', 'crm'), board('land')],
}
const scope: AdoptedScope = { path: 'sales', model, activeDiagramId: 'land', logoLibrary: [], revision: '7' }

const create = (id: string, more: object = {}): Command => ({
  type: 'element.create',
  element: application(id),
  ...more,
})
const rename = (id: string, name: string, more: object = {}): Command => ({
  type: 'element.update',
  id,
  patch: { name },
  ...more,
})
const theirs = { by: 'Bo' }

function opened(asks: Partial<SessionAsks> = {}, from = scope) {
  const notify = vi.fn()
  const session = liveSession(from, true, () => ({
    notify,
    s: (key) => key,
    takenInTree: () => ['elsewhere'],
    ...asks,
  }))
  const published: SessionChange[] = []
  return {
    session,
    notify,
    published,
    publish: () => session.steps.onPublish((change) => published.push(change)),
    names: () => session.current().elements.map(({ name }) => name),
    journal: () => session.journal.unwritten().map(({ command }) => command.type),
  }
}

test('every change is one step that undo takes back and redo makes again, exactly', () => {
  const { session, names, journal } = opened()
  const before = session.current()
  session.dispatch(transaction([create('new'), rename('crm', 'CRM')]))
  const after = session.current()
  expect(session.history()).toHaveLength(1)

  session.undo()
  expect([session.current(), session.state().canUndo]).toEqual([before, false])
  session.redo()
  expect(session.current()).toEqual(after)
  session.undo()
  session.dispatch(rename('mail', 'Post'))
  session.redo()
  expect(names()).toEqual(['crm', 'Post'])
  expect(journal()).toHaveLength(5)
  expect(session.dispatch(rename('mail', 'Post'))).toBe(session.current())
  expect(session.history()).toHaveLength(1)
})

test('a deletion that is made again is told as one, and not by what it takes along', () => {
  const { session, journal } = opened()
  session.dispatch({ type: 'element.delete', id: 'crm' })
  session.undo()
  session.redo()
  expect(journal().at(-1)).toBe('element.delete')
})

test('what was chosen beside undo comes back with what it was chosen for', () => {
  const { session, names } = opened()
  session.dispatch(create('new'))
  session.dispatch(rename('new', 'Chosen', { undoable: false }))
  session.undo()
  session.redo()
  expect(names()).toEqual(['crm', 'mail', 'Chosen'])
})

test('edits with one token are one step, until somebody else comes between', () => {
  const { session, names } = opened()
  const typed = (name: string) => session.dispatch(rename('crm', name, { coalesce: 'field:crm:name' }))
  typed('a')
  typed('ab')
  expect(session.history()).toMatchObject([{ summary: { name: 'crm', to: 'a' }, folds: [{}, {}] }])

  session.steps.applyExternal(rename('mail', 'Post'), theirs)
  typed('abc')
  expect(session.history()).toHaveLength(3)
  session.undo()
  session.undo()
  expect(names()).toEqual(['crm', 'Post'])
  session.undo()
  expect([names(), session.state().canUndo, session.history().length]).toEqual([['crm', 'Post'], false, 1])
})

test('an element is known by whoever named it last', () => {
  const { session } = opened()
  const named = () => ['crm', 'mail'].map((id) => renamedBy(session.history(), id))
  session.steps.applyExternal(transaction([rename('crm', 'Theirs')]), theirs)
  session.steps.applyExternal(rename('mail', 'Post'), { by: 'Cy' })
  expect(named()).toEqual(['Bo', 'Cy'])
  session.dispatch(rename('crm', 'Mine'))
  expect(named()).toEqual([undefined, 'Cy'])
})

test('redo of what others have written since leaves theirs, and says so', () => {
  const { session, names, notify } = opened()
  session.dispatch(rename('crm', 'Mine'))
  session.undo()
  session.steps.applyExternal(rename('crm', 'Theirs'), theirs)
  session.redo()
  expect([names(), session.state().canRedo]).toEqual([['Theirs', 'mail'], false])
  expect(notify).toHaveBeenCalledExactlyOnceWith('shell.changedSince', 'info')
})

test('a step that others left no place for is told and given up, and the one before it comes next', () => {
  const { session, notify, names } = opened()
  session.dispatch(rename('crm', 'Mine'))
  session.dispatch(rename('mail', 'Post'))
  session.steps.applyExternal({ type: 'element.delete', id: 'mail' }, theirs)
  session.undo()
  session.undo()
  expect([names(), session.state().canUndo]).toEqual([['crm'], false])

  session.dispatch(create('new'))
  session.undo()
  session.steps.applyExternal(create('new'), theirs)
  session.redo()
  expect([names(), session.state().canRedo]).toEqual([['crm', 'new'], false])
  expect(notify.mock.calls.map(([text]) => text as string)).toEqual(['command.gone', 'command.taken'])
})

test('whoever listens learns who made a step, and one that changes nothing or does not fit is none', () => {
  const { session, notify, publish, published } = opened()
  publish()
  const from = { by: 'Bo', via: 'agent', stepId: 'theirs' }
  session.steps.applyExternal(rename('crm', 'Theirs'), from)
  session.steps.applyExternal(rename('crm', 'Theirs'), theirs)
  expect(session.steps.applyExternal(create('crm'), theirs)).toBeUndefined()
  writeTyped(true, () => session.dispatch(rename('crm', 'Mine', { unattended: true })))

  expect(published).toMatchObject([
    { origin: 'remote', by: 'Bo', stepId: 'theirs' },
    { unattended: true, movedUnder: true },
  ])
  expect(published[1]).not.toHaveProperty('origin')
  expect(session.history()).toMatchObject([{ ...from, origin: 'remote' }, {}])
  expect(notify).toHaveBeenCalledExactlyOnceWith('command.taken', 'error', undefined)
})

test.each<{ change: string; marks: object; redo: boolean; steps: number }>([
  { change: 'a switch of a board', marks: { undoable: false }, redo: true, steps: 0 },
  { change: 'what the app does by itself', marks: { unattended: true }, redo: true, steps: 1 },
  { change: 'an ordinary change', marks: {}, redo: false, steps: 1 },
])('after an undo $change leaves redo: $redo', ({ marks, redo, steps }) => {
  const { session, journal } = opened()
  const heard = vi.fn()
  session.steps.onChange(heard)
  session.dispatch(create('new'))
  session.undo()
  heard.mockClear()

  session.dispatch(rename('crm', 'CRM', marks))
  expect([session.state().canRedo, session.history().length, heard.mock.calls.length]).toEqual([
    redo,
    steps,
    steps,
  ])
  expect(journal()).toHaveLength(3)
})

test('a step that wrote two scopes says why it cannot be undone, and nothing joins it', () => {
  const { session, notify } = opened()
  session.dispatch(rename('crm', 'a', { coalesce: 'x' }))
  session.dispatch(rename('crm', 'b', { coalesce: 'x', barrier: 'gesture.barrier' }))
  session.undo()
  expect(notify.mock.calls).toEqual([['gesture.barrier', 'warning']])
  expect(session.history()).toHaveLength(2)
})

test('a read-only scope changes for others only, but for what is let through', () => {
  const letThrough = (command: Command) => command.type === 'comment.add'
  const asks = { readOnly: false, letThrough }
  const { session, notify, names } = opened(asks)
  for (const id of ['kept', 'undone']) session.dispatch(create(id))
  session.undo()
  asks.readOnly = true
  expect(session.dispatch(rename('crm', 'CRM'))).toBeUndefined()
  session.undo()
  session.redo()
  expect(session.undoRun(session.history())).toBe(false)
  session.setLogoLibrary([{ key: 'k', label: 'l', url: 'u' }])
  expect(notify.mock.calls.map(([text]) => text as string)).toEqual(Array(5).fill('shell.readOnlyRefused'))
  expect(session.currentLibrary()).toEqual([])
  expect(session.mayChange({ type: 'comment.add' })).toBe(true)
  session.steps.applyExternal(rename('crm', 'Theirs'), theirs)
  expect(names()).toEqual(['Theirs', 'mail', 'kept'])
})

test('a refused change is told with an offer to report it, and leaves everything alone', () => {
  const problem = vi.fn(() => undefined)
  const { session, notify } = opened({ problem })
  expect(session.dispatch(create('crm'))).toBeUndefined()
  expect(notify).toHaveBeenCalledWith('command.taken', 'error', undefined)
  const facts = { where: 'session.dispatch', key: 'command.taken', command: 'element.create' }
  expect(problem).toHaveBeenCalledWith(facts)
  expect([session.revision(), session.journal.unwritten()]).toEqual([0, []])
})

test.each(['Mine', 'Theirs'])(
  'a board that goes with its element makes way for another, and the person hears of it: %s',
  (whose) => {
    const { session, notify } = opened({}, { ...scope, activeDiagramId: 'inside' })
    const removal = { type: 'element.delete', id: 'crm' }
    if (whose === 'Mine') session.dispatch(removal)
    else session.steps.applyExternal(removal, theirs)
    expect(session.currentActiveId()).toBe('land')
    const said = whose === 'Mine' ? ['shell.orphanOne'] : ['shell.viewDeletedBy', 'info']
    expect(notify.mock.calls).toEqual([said])
  },
)

test('the history is cut at its cap, but never at a change that the source has yet to take', () => {
  const { session, publish } = opened()
  publish()
  const typed = (from: number) => {
    for (let count = 0; count < HISTORY_CAP; count += 1) session.dispatch(rename('crm', `n${from + count}`))
  }
  typed(0)
  const [first, second] = session.history().map(({ folds }) => folds[0]!.changeId)
  session.dispatch(rename('crm', 'a'))
  expect(session.history()).toHaveLength(HISTORY_CAP + 1)
  session.steps.settled([first!])
  expect(session.history()[0]!.folds[0]!.changeId).toBe(second)
})

test('a run of the newest steps is taken back as one, and made again as one', () => {
  const { session, names } = opened()
  for (const id of ['a', 'b', 'c']) session.dispatch(create(id, id === 'a' ? {} : { origin: 'agent' }))
  const run = agentRun(session.history())
  expect(run.steps).toHaveLength(2)
  expect(session.undoRun(run.steps.toReversed())).toBe(false)
  expect(session.undoRun(run.steps)).toBe(true)
  expect(names()).toEqual(['crm', 'mail', 'a'])
  session.redo()
  expect([names(), session.history().length]).toEqual([['crm', 'mail', 'a', 'b', 'c'], 2])

  session.dispatch(putBackRun(agentRun(session.history()), 'an agent', '2026-01-01'))
  expect(names()).toEqual(['crm', 'mail', 'a'])
  expect(session.history().at(-1)!.summary).toMatchObject({
    key: 'activity.agentRunPutBack',
    name: 'an agent',
  })
  session.undo()
  expect(names()).toHaveLength(5)
})

test('own changes go back on top of a step that was made without them', () => {
  const { session, names, publish, published } = opened()
  const beneath = session.indexed()
  publish()
  session.dispatch(create('new'))
  session.dispatch(rename('new', 'Mine'))
  session.dispatch(rename('crm', 'Kept', { undoable: false }))
  session.undo()
  const ours = [...published]
  expect(ours.map(({ kind }) => kind)).toEqual(['step', 'step', 'step', 'undo'])

  const between = () => void session.steps.applyExternal(rename('mail', 'Theirs'), theirs)
  const on = session.steps.rebase({ ours, beneath, between })
  expect(on).toEqual(ours.map(({ changeId }) => changeId))
  expect(names()).toEqual(['Kept', 'Theirs', 'new'])
  expect(session.history().map(({ origin }) => origin)).toEqual(['remote', undefined])
  session.redo()
  session.undo()
  session.undo()
  expect(names()).toEqual(['Kept', 'Theirs'])
})

test('a rebase drops what no longer fits, leaves off what is named, and puts on what is new', () => {
  const { session, names, publish, published } = opened()
  const beneath = session.indexed()
  publish()
  session.dispatch(create('taken'))
  session.dispatch(create('left'))
  const old = { changeId: 'old', commands: [rename('mail', 'Post')] }

  const on = session.steps.rebase({
    ours: [old, ...published],
    leave: [published[1]!.changeId],
    beneath,
    between: () => void session.steps.applyExternal(create('taken'), theirs),
  })
  expect([on, names()]).toEqual([['old'], ['crm', 'Post', 'taken']])
  expect(session.history().map(({ origin }) => origin)).toEqual(['remote'])
})

test('a line that others draw to a record of ours stays, however often ours is taken off', () => {
  const { session, publish, published } = opened()
  publish()
  let beneath = session.indexed()
  session.dispatch(create('new'))
  const ours = [...published]
  const relation = { id: 'line', type: 'flow', sourceId: 'crm', targetId: 'new' }
  for (const command of [{ type: 'relation.create', relation }, rename('crm', 'Theirs')]) {
    const between = () => {
      session.steps.applyExternal(command, theirs)
      beneath = session.indexed()
    }
    session.steps.rebase({ ours, beneath, between })
  }
  expect([...session.indexed().relations.keys()]).toEqual(['line'])
})

test('what is put on anew is still one step with what was typed before it, and can be undone', () => {
  const { session, names, publish, published } = opened()
  const beneath = session.indexed()
  publish()
  session.dispatch(create('first'))
  for (const name of ['a', 'ab']) session.dispatch(rename('crm', name, { coalesce: 'name' }))
  const typed = session.history()[1]!.folds.map(({ changeId }) => changeId)
  session.steps.rebase({ ours: published, beneath })
  expect(session.history()[1]!.folds.map(({ changeId }) => changeId)).toEqual(typed)

  session.undo()
  session.undo()
  const all = published.map(({ changeId }) => changeId)
  expect(session.steps.rebase({ ours: published, beneath })).toEqual(all)
  expect([names(), session.history()]).toEqual([['crm', 'mail'], []])
})

test('an adopted scope begins anew, with the steps that are still to be written on top', () => {
  const { session, names } = opened()
  const adopted = vi.fn(() => expect(session.openedFrom()).toBe('8'))
  session.onAdopted(adopted)
  session.dispatch(create('written'))
  session.dispatch(rename('crm', 'Typed'))
  session.dispatch(rename('mail', 'Post', { undoable: false }))
  session.dispatch(create('mine'))
  const [, ...keep] = session.journal.unwritten() as [JournalStep, ...JournalStep[]]

  const now = { ...model, elements: [...model.elements, application('mine')] }
  const refused = session.adopt({ ...scope, revision: '8', model: now }, false, keep)
  expect(refused).toEqual([{ step: keep[2], reason: 'command.taken' }])
  expect(session.journal.unwritten()).toEqual(keep.slice(0, 2))
  expect([adopted.mock.calls.length, session.journal.adopted(), session.state().editorKey]).toEqual([1, 1, 0])
  expect(names()).toEqual(['Typed', 'Post', 'mine'])
  session.undo()
  expect([names(), session.state().canUndo]).toEqual([['crm', 'Post', 'mine'], false])
})

test('the editor begins afresh only where its boards are gone or laid out anew', () => {
  const { session } = opened()
  const editorAfter = (...adopted: Parameters<typeof session.adopt>) => {
    session.adopt(...adopted)
    return [session.state().editorKey, session.currentActiveId()]
  }
  const other = { ...scope, activeDiagramId: 'new', model: { ...model, diagrams: [board('new')] } }
  const removal = { stepId: 's', at: 0, command: { type: 'diagram.delete', id: 'land' } }
  expect(editorAfter(scope, false, [removal])).toEqual([0, 'inside'])
  expect(editorAfter(scope, true)).toEqual([1, 'land'])
  expect(editorAfter(other, false)).toEqual([2, 'new'])
})

test('ids are new in the whole organisation, and stay taken', () => {
  const { session } = opened()
  session.steps.applyExternal(create('brief'), theirs)
  session.steps.applyExternal({ type: 'element.delete', id: 'brief' }, theirs)
  expect(['crm', 'elsewhere', 'brief', 'free'].map((name) => session.ids.element(name))).toEqual([
    'crm-2',
    'elsewhere-2',
    'brief-2',
    'free',
  ])
})
