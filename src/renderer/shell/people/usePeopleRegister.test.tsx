import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, onTestFinished, test, vi } from 'vitest'

import { writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { ensureScope, changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { policyPatch } from '#renderer/model/repositories/namesPolicy.ts'
import { landed } from '#renderer/model/repositories/scopeWork.ts'
import { watchRepositories } from '#renderer/model/repositories/watchRepositories.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { listeners } from '#shared/listeners.ts'

import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import { type RegisterRead, RegisterReader } from './registerReader.ts'
import { type PeopleRegisterInput, usePeopleRegister } from './usePeopleRegister.ts'

const repositories = () => repositoriesIn(new MemoryStore(), 'memory', 'me')

function openRegister(more: Partial<PeopleRegisterInput> = {}) {
  const failed = vi.fn<PeopleRegisterInput['failed']>()
  const input = { repositories: repositories(), readOnly: false, today: () => '2026-06-01', failed, ...more }
  const { result } = renderHook(() => usePeopleRegister(input))
  return { ...input, register: () => result.current }
}

test('a change is answered once the register knows of it', async () => {
  const { register } = openRegister()
  await waitFor(() => expect(register().people).toEqual([]))
  const person = await act(async () => landed(await register().add({ name: 'Ada' })).person)
  expect(register().current()).toEqual([person])
  await act(() => register().setMe(person.id))
  await act(() => register().leave(person.id, '2026-05-01'))
  expect(register()).toMatchObject({ me: person.id, people: [{ state: 'left', leftOn: '2026-05-01' }] })
  expect(await act(() => register().leave(person.id, '2026-05-01'))).toEqual({ refused: 'people.notActive' })
})

test('a name that another window forgot is gone here once a person comes back', async () => {
  const { register, repositories: kept } = openRegister()
  const { id } = landed(await kept.people.add({ name: 'Ada' })).person
  await act(() => register().refresh())
  const { people } = register()
  expect(people).toMatchObject([{ name: 'Ada' }])
  await act(() => register().refresh())
  expect(register().people).toBe(people)

  await kept.people.forget(id, '2026-06-01')
  act(() => void window.dispatchEvent(new Event('focus')))
  await waitFor(() => expect(register().people?.[0]).not.toHaveProperty('name'))
})

const listed = (name: string) => ({ person: { name }, others: () => [] })

test('many people are added one after the other, and read once, although the source announces each', async () => {
  const changed = listeners()
  const { register, repositories: kept } = openRegister({ source: { changes: changed.add } })
  await waitFor(() => expect(register().people).toEqual([]))
  const list = vi.spyOn(kept.people, 'list')
  const told = vi.fn(() => changed.tell())
  await act(() => register().addAll(['Ada', ' ', 'Bob'].map(listed), told))
  expect(new Set(register().people?.map(({ name }) => name))).toEqual(new Set(['Ada', 'Bob']))
  expect(told.mock.calls[1]).toEqual([1, { refused: 'people.nameRequired' }])
  expect(list).toHaveBeenCalledOnce()
})

test('many people whom a colleague adds are read once, when all have come', async () => {
  const changed = listeners()
  const { register, repositories: kept } = openRegister({ source: { changes: changed.add } })
  await waitFor(() => expect(register().people).toEqual([]))
  const list = vi.spyOn(kept.people, 'list')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  for (const name of ['Ada', 'Bob']) {
    await kept.people.add({ name })
    changed.tell()
    vi.advanceTimersByTime(200)
  }
  expect(list).not.toHaveBeenCalled()
  await act(() => vi.runAllTimersAsync())
  expect(register().people).toHaveLength(2)
  expect(list).toHaveBeenCalledOnce()
})

test('whoever of many was not added is told, and not kept for another try besides', async () => {
  const kept = repositories()
  const ignore = () => {}
  const refusals = writeRefusals(ignore, ignore)
  const full = new Error('full')
  vi.spyOn(kept.people, 'add').mockRejectedValueOnce(full)
  const { register } = openRegister({ repositories: watchRepositories(kept, refusals) })
  const told = vi.fn()
  await act(() => register().addAll(['Ada', 'Bob'].map(listed), told))
  expect([told.mock.calls[0], refusals.list()]).toEqual([[0, { failed: full }], []])
})

test.each([
  { what: 'forgotten on the day', more: {}, state: 'forgotten' },
  { what: 'left alone by a reader', more: { readOnly: true }, state: 'left' },
  { what: 'left to a source that does so itself', more: { source: { appliesPolicy: true } }, state: 'left' },
] as const)('a name that is due is $what', async ({ more, state }) => {
  const kept = repositories()
  await kept.settings.write({ of: 'organisation' }, policyPatch({ keepNameDays: 30 }))
  const { id } = landed(await kept.people.add({ name: 'Ada' })).person
  await kept.people.leave(id, '2026-05-02')
  const { register } = openRegister({ repositories: kept, ...more })
  await waitFor(() => expect(register().people?.[0]?.state).toBe(state))
})

test('whoever manages people may change the register for them, where others only read', async () => {
  const { units, roles, unitTypes, assignments } = organisationOf({
    roles: { head: { manages: true }, member: {} },
    units: { sales: {} },
    assignments: [holds('boss', 'head', 'sales'), holds('seller', 'member', 'sales')],
  })
  const model = { elements: units, relations: [], roles, unitTypes, assignments }
  const index = indexScopes([{ path: '', model }])
  const open = async (me: string) => {
    const { register } = openRegister({
      readOnly: true,
      index,
      source: { managingRight: true, me: () => me },
    })
    await waitFor(() => expect(register().people).toEqual([]))
    return register()
  }
  const boss = await open('boss')
  expect(boss).toMatchObject({ readOnly: false, meSaid: true })
  expect([boss.managesBoth?.('seller', 'seller'), boss.managesBoth?.('seller', 'boss')]).toEqual([
    true,
    false,
  ])
  expect(await open('seller')).toMatchObject({ readOnly: true })
})

test('all scopes are read once for what they say of people, and again after a failure', async () => {
  const kept = repositories()
  await ensureScope(kept.scopes, 'sales', { name: 'Sales of Ada' })
  const owner = { person: 'ada' }
  const element = { id: 'crm', kind: 'application', name: 'Ada’s list', lifecycle: 'live', owner } as const
  await changeScope(kept.scopes, 'sales', () => [{ type: 'element.create', element }])
  const { register } = openRegister({ repositories: kept })
  const tree = vi.spyOn(kept.scopes, 'tree').mockRejectedValueOnce(new Error('away'))
  await expect(register().pointsAt('ada')).rejects.toThrow('away')
  expect((await register().pointsAt('ada')).pointers).toMatchObject([{ scope: 'sales', id: 'crm' }])
  expect(await register().mentionsOf('ada')).toMatchObject([{ kind: 'scope', id: 'sales' }, { id: 'crm' }])
  expect(tree).toHaveBeenCalledTimes(2)
})

test('a reading that ends after a later one is dropped', async () => {
  const waiting: ((read: RegisterRead) => void)[] = []
  const read = vi.fn()
  const reader = new RegisterReader(() => new Promise((resolve) => waiting.push(resolve)), {
    read,
    failed: vi.fn(),
  })
  const both = [reader.read(), reader.read()]
  const reading = (me: string) => ({ me }) as RegisterRead
  waiting[1]?.(reading('new'))
  await both[1]
  waiting[0]?.(reading('old'))
  await both[0]
  expect(read.mock.calls).toEqual([[reading('new')]])
})
