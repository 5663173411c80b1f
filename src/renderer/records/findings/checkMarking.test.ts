import { expect, test } from 'vitest'

import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import type { CheckKey } from '#renderer/model/checks/checkCatalogue.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { checkMarkFor } from '#renderer/model/findings/checkMarks.ts'
import { fromArrays } from '#renderer/model/kinds/workingModel.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { writeIn } from '#renderer/model/repositories/writeInScope.ts'
import { EMPTY_INDEX } from '#renderer/model/treeIndex/treeIndex.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import { checkMarking } from './checkMarking.ts'

const found = (scope: string, id: string, key: CheckKey = 'check.drift') => ({
  finding: { key, scope, id, name: id },
})

/** The scopes "a", "b" and "closed", of which "a" may be open. */
async function organisation({ isOpen = false, refuses = false } = {}) {
  const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  for (const path of ['a', 'b', 'closed']) await ensureScope(scopes, path, { name: path })
  const told: string[] = []
  let model = fromArrays((await readScope(scopes, 'a'))!.model)
  const dispatched: Command[] = []
  const writable = (path: string) => path !== 'closed'
  const marking = checkMarking({
    index: EMPTY_INDEX,
    marks: [],
    today: '2030-06-01',
    open: () =>
      isOpen
        ? {
            scope: 'a',
            indexed: () => model,
            dispatch(command) {
              const answer = apply(model, command, { guarded: true })
              if (refuses || !answer.ok) return undefined
              dispatched.push(command)
              model = answer.model
              return model
            },
          }
        : undefined,
    writable,
    writeIn: (path, change) => writeIn({ scopes, writable }, path, change),
    onRefused: (key) => told.push(key),
  })
  const marksIn = async (path: string) =>
    (await readScope(scopes, path))!.model.checkMarks?.map(({ key, reason }) => [key, reason]) ?? []
  return { marking, scopes, told, marksIn, dispatched, opened: () => [...(model.checkMarks ?? [])] }
}

test('findings are accepted in the scopes that keep them, and only what this press wrote is taken back', async () => {
  const { marking, scopes, marksIn, told } = await organisation()
  const colleagues = checkMarkFor(found('a', 'crm').finding, { on: '2030-01-01', reason: 'Ours' })
  await changeScope(scopes, 'a', () => [{ type: 'checkMark.add', mark: colleagues }])

  const every = [found('a', 'crm'), found('a', 'erp'), found('b', 'mail'), found('closed', 'x')]
  const marks = await marking.markAll([...every, found('b', 'fix', 'check.conflict')], ' Meant so ')
  expect(marks.map(({ scope, mark }) => [scope, mark.key])).toEqual([
    ['a', 'erp'],
    ['b', 'mail'],
  ])
  expect(await marksIn('b')).toEqual([['mail', 'Meant so']])

  expect(await marking.takeBackAll(marks)).toEqual(marks)
  expect([await marksIn('a'), await marksIn('b')]).toEqual([[['crm', 'Ours']], []])
  expect(await marking.putBackAll(marks)).toEqual(marks)
  expect(told).toEqual([])
})

test('in the open scope many findings are accepted in one step', async () => {
  const { marking, dispatched, opened } = await organisation({ isOpen: true })
  await marking.markAll([found('a', 'crm'), found('a', 'erp')], '')
  expect([dispatched.length, opened().length]).toEqual([1, 2])
})

test.each([
  { what: 'the open scope refuses', given: { isOpen: true, refuses: true }, path: 'a', told: [] },
  { what: 'a scope has gone', given: {}, path: 'gone', told: ['shell.scopeGone'] },
  { what: 'a scope may not be changed', given: {}, path: 'closed', told: [] },
])('nothing is told as done when $what', async ({ given, path, told: expected }) => {
  const { marking, told } = await organisation(given)
  expect(await marking.markAll([found(path, 'crm')], '')).toEqual([])
  expect(await marking.write({ scope: path, command: addDuty('money') })).toBeUndefined()
  expect([...new Set(told)]).toEqual(expected)
})

test.each([{ isOpen: true }, { isOpen: false }])(
  'a fix answers what puts it back (open: $isOpen)',
  async (given) => {
    const { marking } = await organisation(given)
    const back = await marking.write({ scope: 'a', command: addDuty('money') })
    expect(back && (await marking.write(back))).toMatchObject({ scope: 'a' })
  },
)
