import { expect, test, vi } from 'vitest'

import { answeredBy } from './answeredBy.ts'
import { carryRefusal, refusalOf, tagRefusal } from './refusalTags.ts'
import type { Repositories } from './repositories.ts'
import { landed } from './scopeWork.ts'

function repositories(id: string): Repositories {
  const scopes = { id, state: async (scope: string) => `${scope} in ${id}` }
  return { scopes, index: {}, history: {}, images: {}, settings: {}, people: {} } as unknown as Repositories
}

test('operations wait for the chosen repositories, what is no operation is read at once', async () => {
  const choose = vi.fn(async () => repositories('chosen'))
  const { scopes } = answeredBy(repositories('shape'), choose)
  expect(scopes.id).toBe('shape')
  expect(choose).not.toHaveBeenCalled()
  expect(await scopes.state('a')).toBe('a in chosen')

  const failing = answeredBy(repositories('shape'), () => Promise.reject(new Error('none')))
  await expect(failing.scopes.state('a')).rejects.toThrow('none')
})

test('an error made from a refused answer names the write that is kept for another try', () => {
  const answer = { refused: 'shell.scopeMoved' }
  tagRefusal(answer, 7)
  tagRefusal('no object', 8)
  const thrown = (() => {
    try {
      return landed(answer)
    } catch (cause) {
      return cause
    }
  })()
  expect(thrown).toMatchObject({ name: 'ShellError', key: 'shell.scopeMoved' })
  expect([refusalOf(thrown), refusalOf(carryRefusal({}, {})), refusalOf('no object')]).toEqual([
    7,
    undefined,
    undefined,
  ])
})
