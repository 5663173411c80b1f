import { beforeEach, expect, test, vi } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { modelsOf, readScope, summaryOf } from '#renderer/model/repositories/readScopes.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { watchRepositories } from '#renderer/model/repositories/watchRepositories.ts'
import type { RelevantLink } from '#renderer/model/scopes/relevantTo.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { ShellError } from '#shared/words/shellError.ts'
import { translator } from '#shared/words/translate.ts'

import { placesLine, topicChoices } from './topicRows.ts'
import { topicsAccess } from './topicsAccess.ts'

const TODAY = '2030-06-15'
const t = translator('en')
let repositories: Repositories
let told: string[]

beforeEach(async () => {
  repositories = memoryRepositories()
  told = []
  for (const path of ['sales', 'support']) await ensureScope(repositories.scopes, path, { name: path })
})

/** The topics as they are listed now. */
async function topics(closed: readonly string[] = []) {
  const { scopes, index } = repositories
  return topicsAccess({
    tree: summaryOf(await scopes.tree()),
    index: indexScopes(modelsOf(await index.read())),
    repositories,
    today: TODAY,
    writable: (path) => !closed.includes(path),
    nameOfScope: (path) => path,
    treeChanged() {},
    notify: (words) => void told.push(words),
    failed: (_where, _cause, key = '') => void told.push(t(key)),
    t,
  })
}

const linksOf = async (path: string) => (await readScope(repositories.scopes, path))?.relevantTo
const make = async (name: string, parent?: string, places: readonly string[] = []) =>
  (await (await topics()).create(name, parent, places))!

test('a topic is filed among the topics, with one link for each scope', async () => {
  const care = await make(' Care ', undefined, ['sales', 'sales', 'support'])
  expect(care).toBe('topics/care')
  expect(await linksOf(care)).toEqual([
    { path: 'sales', from: TODAY },
    { path: 'support', from: TODAY },
  ])
  const inner = await make('Children', care)
  const access = await topics()
  expect(access.get(inner)).toMatchObject({
    name: 'Children',
    parent: care,
    relevantTo: ['sales', 'support'],
  })
  expect(access.relevantAt('sales').map(({ path }) => path)).toEqual([care, inner])
  expect(access.outermostAt('sales').map(({ path }) => path)).toEqual([care])
})

test('a first topic that was not made is made on another try, with its links', async () => {
  const { scopes } = repositories
  const refused = writeRefusals(vi.fn(), vi.fn())
  vi.spyOn(scopes, 'create').mockRejectedValueOnce(new ShellError('shell.folderUnavailable'))
  repositories = watchRepositories(repositories, refused)
  expect(await make('Care', undefined, ['sales'])).toBeUndefined()
  expect(refused.list()).toHaveLength(1)
  expect(await refused.retry()).toBe(true)
  expect(await linksOf('topics/care')).toEqual([{ path: 'sales', from: TODAY }])
})

test.each([
  { what: 'begun earlier ends yesterday', link: { from: '2030-01-01' }, left: { until: '2030-06-14' } },
  { what: 'begun today was never there', link: { from: TODAY }, left: undefined },
])('a link that is stopped and had $what', async ({ link, left }) => {
  const care = await make('Care')
  const access = await topics()
  await access.relate(care, 'sales', link.from)
  await access.stopHere(care, 'sales')
  const links: readonly RelevantLink[] | undefined = left && [{ path: 'sales', ...link, ...left }]
  expect(await linksOf(care)).toEqual(links)
})

test('a link that lands on another try leaves those that others have added since', async () => {
  const { scopes } = repositories
  const care = await make('Care')
  const refused = writeRefusals(vi.fn(), vi.fn())
  vi.spyOn(scopes, 'apply').mockRejectedValueOnce(new ShellError('shell.folderUnavailable'))
  repositories = watchRepositories(repositories, refused)
  const access = await topics()
  expect(await access.relate(care, 'sales')).toBe(false)
  expect(await access.relate(care, 'support')).toBe(true)
  expect(await refused.retry()).toBe(true)
  expect((await linksOf(care))?.map(({ path }) => path)).toEqual(['support', 'sales'])
})

test('two links that are added at once both hold, and one that may not be written is told', async () => {
  const care = await make('Care')
  const access = await topics()
  await Promise.all([access.relate(care, 'sales'), access.relate(care, 'support')])
  expect(await linksOf(care)).toHaveLength(2)
  expect(await (await topics([care])).relate(care, '')).toBe(false)
  expect(told).toEqual([t('shell.scopeReadOnly')])
})

test.each<{ readonly holds: string; readonly model: Partial<StoredModel>; readonly isGone: boolean }>([
  { holds: 'nothing', model: {}, isGone: true },
  {
    holds: 'a board',
    model: { diagrams: [{ id: 'b', kind: 'layer7', name: 'B', members: [], geometry: { nodes: [] } }] },
    isGone: false,
  },
  {
    holds: 'a citation',
    model: {
      citations: [
        {
          id: 'c',
          about: { kind: 'element', id: 'e' },
          principle: { scope: '', id: 'p' },
          stance: 'supports',
          on: TODAY,
        },
      ],
    },
    isGone: false,
  },
])('a topic that holds $holds can be removed: $isGone', async ({ model, isGone }) => {
  const { scopes } = repositories
  const care = await make('Care')
  const { id, ...kept } = (await readScope(scopes, care))!
  const content = { kind: 'topic' as const, model: { ...kept.model, ...model }, images: [] }
  landed(await scopes.apply([{ scope: id, steps: [stepOf({ type: 'scope.replace', content })] }]))
  expect(await (await topics()).remove(care)).toBe(isGone)
  expect((await readScope(scopes, care)) === undefined).toBe(isGone)
  expect(told).toEqual(isGone ? [] : [t('topics.removeRefusedShort')])
})

test('a topic moves into another with what names it, and only the words that changed are written', async () => {
  const care = await make('Care')
  const safety = await make('Safety', undefined, [care])
  const access = await topics()
  await access.update(care, { description: 'Written by somebody else' })
  expect(await access.update(care, { description: 'Written over it unseen' })).toBe(false)
  expect(await access.update(care, { name: 'Caring', parent: safety })).toBe(true)
  const moved = await readScope(repositories.scopes, 'topics/safety/care')
  expect(moved?.model).toMatchObject({ name: 'Caring', description: 'Written by somebody else' })
  expect(await access.update('topics/gone', { name: 'x' })).toBe(false)
  expect(told).toEqual([t('kit.property.changedMeanwhile'), t('shell.scopeGone')])
})

test('a chooser says how each topic stands to the scope, and shows a find under all that it lies in', async () => {
  const care = await make('Care')
  const inner = await make('Children', care)
  const deep = await make('Schools', inner)
  await make('Safety', undefined, ['sales'])
  const access = await topics([deep])
  const states = (picked: readonly string[], query = '') =>
    topicChoices(access, { at: 'sales', query, picked }).map(({ topic, state }) => `${topic.name} ${state}`)
  expect(states([])).toEqual(['Care free', 'Children free', 'Schools readOnly', 'Safety here'])
  expect(states([care])).toEqual(['Care free', 'Children with', 'Schools with', 'Safety here'])
  expect(states([], 'school')).toEqual(['Care free', 'Children free', 'Schools readOnly'])

  const topic = { ...access.get(care)!, relevantTo: ['a', 'b', 'c', 'd', 'e'] }
  expect(placesLine(access, topic, t)).toBe(t('topics.chooseRelevantTo', { places: 'a, b, c +2' }))
})
