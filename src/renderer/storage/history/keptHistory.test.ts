/*
 * Checks that past states come back from the history as they were, whether stored whole or as
 * changes, and that picture bytes go once nothing names them for long enough. Tests that open a
 * scope change it, record an entry and read back through the repositories, or look at the shelves
 * through the source. The list tests call listChange and applyList directly, without a store.
 */
import { expect, test, vi } from 'vitest'

import type { Command } from '#renderer/model/commands/command.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import type { ScopeState } from '#renderer/model/repositories/repositories.ts'
import { keptAt } from '#renderer/model/repositories/scopeWork.ts'
import { PNG, addDuty } from '#test/drivers/storeContract.ts'

import { repositoriesOver } from '../kept/keptRepositories.ts'
import { Source } from '../kept/source.ts'
import { MemoryStore } from '../transactions/memoryStore.ts'
import { keyOf, ofScope } from '../transactions/shelfKeys.ts'
import { CHECKPOINT_EVERY } from './entryState.ts'
import { applyList, listChange } from './listChange.ts'

/**
 * record needs a change before it: with no entry open the answer is an empty list, and reading the
 * id of its first item throws.
 */
async function openScope() {
  const source = new Source(new MemoryStore(), { id: 'memory', by: 'me' })
  const repositories = repositoriesOver(source)
  const id = await ensureScope(repositories.scopes, 'a', { name: 'A' })
  const change = (...commands: Command[]) => changeScope(repositories.scopes, 'a', () => commands)
  const record = async () => (await repositories.history.record({ scopes: [id] }))[0]!.id
  return { ...repositories, source, id, change, record }
}

test('every state of a long history is rebuilt as it was', async () => {
  const { scopes, history, source, id, change, record } = await openScope()
  await ensureScope(scopes, 'b', { name: 'B' })
  const states = new Map<string, ScopeState>()
  for (let at = 0; at < CHECKPOINT_EVERY + 3; at += 1) {
    // Every fifth step also removes an earlier duty, such as duty2 at step 4, so the chains hold
    // removals from within a list as well as additions at its end.
    await change(
      addDuty(`duty${at}`),
      ...(at % 5 === 4 ? [{ type: 'responsibility.remove', id: `duty${at - 2}` }] : []),
      { type: 'project.settings', patch: { description: at % 3 ? `${at}` : undefined } },
    )
    states.set(await record(), (await scopes.state(id))!)
    // Entry numbers come from one counter for all scopes, so an entry closed for b here leaves a
    // gap in a's numbers that rebuilding has to step over.
    if (at === 2) await history.record({})
  }

  for (const [entry, state] of states) expect(await history.stateAt(id, entry)).toEqual(state)
  const forms = await source.read((tx) => tx.range('entryStates', ofScope(id)))
  // These are positions among the scope's own records, not entry numbers. Position 19 has depth
  // 19, the last below CHECKPOINT_EVERY, so position 20 is whole again.
  const checkpoints = forms.flatMap(({ value }, at) => (value.form === 'checkpoint' ? [at] : []))
  expect(checkpoints).toEqual([0, CHECKPOINT_EVERY])
})

test('a whole state as older versions kept it reads like any other', async () => {
  const { scopes, history, source, id, change, record } = await openScope()
  await change(addDuty('one'))
  const first = await record()
  const state = (await scopes.state(id))!
  const { relations: connections, ...model } = state.model
  const older = { ...state, model: { ...model, connections } } as unknown as ScopeState
  // Overwrites the recorded checkpoint with a state that has no form. The second entry is then
  // compared with it: model/connections is gone and model/relations is written whole.
  await source.write(async (tx) => tx.put('entryStates', keyOf(id, Number(first)), older))
  await change(addDuty('two'))
  const second = await record()
  expect(await history.stateAt(id, first)).toEqual(state)
  expect(await history.stateAt(id, second)).toEqual(await scopes.state(id))
})

const [a, b, c] = ['a', 'b', 'c'].map((id) => ({ id, name: id }))
/**
 * Shares b's id but not its name: told apart by id it is a change in place, while by name it would
 * be one record gone and another new.
 */
const b2 = { id: 'b', name: 'other' }

test.each([
  {
    what: 'a reorder is its order alone',
    after: [c, a, b],
    change: { set: [], gone: [], order: ['c', 'a', 'b'] },
  },
  { what: 'a change in place needs no order', after: [a, b2, c], change: { set: [b2], gone: [] } },
  {
    what: 'a record at the end needs no order',
    before: [a, b],
    after: [a, b, c],
    change: { set: [c], gone: [] },
  },
  { what: 'what is gone is named', after: [a, c], change: { set: [], gone: ['b'] } },
])('of a list only what changed is stored: $what', ({ before = [a, b, c], after, change }) => {
  const stored = listChange(before, after)
  expect(stored).toEqual({ by: 'id', ...change })
  expect(applyList(before, stored!)).toEqual(after)
})

// In turn: a repeated id, an item that is no record, a record without an id, name or key, and a
// value that is no list.
test('lists whose records cannot be told apart are stored whole', () => {
  for (const list of [[a, a], ['text'], [{ check: 'x' }], 'text'])
    expect(listChange([a], list)).toBeUndefined()
})

const WEEK = 7 * 24 * 60 * 60 * 1000

// Only Date is faked, so it stands still between the calls that set it and the ages below are
// exact.
test('a picture goes a week after nothing names it, but never one that the history shows', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const { images, history, id, change, record } = await openScope()
  const put = async (name: string, bytes: Uint8Array) => {
    const contentAddress = keptAt(await images.put(id, name, bytes))
    return { name, contentAddress, mediaType: 'image/png', size: 1, width: 1, height: 1 }
  }
  const shown = await put('shown.png', PNG)
  const removed = await put('removed.png', PNG.slice(1))
  const drawn = await put('drawing.svg', PNG.slice(2))
  const drawing = { xml: '', links: [], picture: drawn.contentAddress }
  // Recording comes first because that is what runs the sweep; it also closes any entry still
  // open.
  const isKept = async () => {
    await history.record({})
    const kept = [shown, removed, drawn].map(({ contentAddress }) => images.bytesAt(id, contentAddress))
    return (await Promise.all(kept)).map((bytes) => bytes !== undefined)
  }

  await change(
    { type: 'image.add', image: shown },
    { type: 'image.add', image: removed },
    { type: 'image.remove', name: 'removed.png' },
    {
      type: 'diagram.create',
      diagram: toDiagram({ id: 'd', kind: 'drawing', name: 'D', members: [], drawing }),
    },
  )
  // Must come before the removal below: closing marks the pictures of the state at that moment as
  // shown by history. The one added and removed within the same change is not among them.
  await record()
  await change({ type: 'image.remove', name: 'shown.png' }, { type: 'diagram.delete', id: 'd' })
  vi.setSystemTime(Date.now() + WEEK - 1000)
  expect(await isKept()).toEqual([true, true, true])
  // The first check was one second short of a week; this one is one second past it.
  vi.setSystemTime(Date.now() + 2000)
  expect(await isKept()).toEqual([true, false, true])
})
