import { expect, test } from 'vitest'

import { evaluationPrint } from '#renderer/model/evaluations/evaluationPrint.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'

import { evaluationAt } from './evaluationAt.ts'

const weighed = (chosen: string): Evaluation => ({
  id: '-~log',
  block: { scope: '', id: 'log' },
  contexts: [],
  options: [],
  coverage: {},
  chosen,
})

test('an evaluation is told as it stood at a revision, as far as the history knows', async () => {
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const { history, scopes } = repositories
  const { root } = await scopes.tree()
  const { model } = (await scopes.state(root.id))!
  const keep = async (chosen: string) => {
    const content = { model: { ...model, evaluations: [weighed(chosen)] }, images: [] }
    landed(await scopes.apply([{ scope: root.id, steps: [stepOf({ type: 'scope.replace', content })] }]))
    await history.record({})
    return (await readScope(scopes, ''))!.revision
  }
  const [before, now] = [await keep('files'), await keep('stream')]

  const stoodAt = evaluationAt(repositories)
  const asked = [now, before, 'never'].map((revision) => stoodAt('', weighed('stream'), revision))
  expect(await Promise.all(asked)).toEqual(['same', weighed('files'), 'changed'])
  expect(await stoodAt('gone', weighed('stream'), now)).toBe('changed')
})

test('an evaluation has not changed by the decision that refers to it, nor by what else its scope has written', async () => {
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const { chosen: _chosen, ...unchosen } = weighed('files')
  const rated = { ...unchosen, coverage: { files: { fast: { level: 2 } } } } as const
  const print = evaluationPrint(unchosen)

  const accepted = { ...unchosen, chosen: 'files', decidedBy: 'adr-1' }
  const asked = [unchosen, accepted, rated].map((now) => evaluationAt(repositories)('', now, 'r1', print))
  expect(await Promise.all(asked)).toEqual([unchosen, unchosen, 'changed'])
})
