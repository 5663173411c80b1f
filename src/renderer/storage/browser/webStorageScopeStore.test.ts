/*
 * Takes one store over seeded browser texts through reading, saving, a refused save and removal;
 * the steps share the storage, so their order matters.
 */
import { expect, test } from 'vitest'

import { browserTexts } from '#test/drivers/browserTexts.ts'

import { WebStorageScopeStore } from './webStorageScopeStore.ts'

const model = (name: string) => ({ name, elements: [], relations: [], diagrams: [] })
const text = (path: string, name: string) => JSON.stringify({ path, model: model(name) })

test('a scope saved anew takes the place of its older text, and only on the revision that was read', async () => {
  // Path a stands under both prefixes and ../x is refused as a path, so four texts give two
  // models.
  const storage = browserTexts({
    'tolmar.project.a': text('a', 'Oldest'),
    'tolmar.scope.a': text('a', 'Old'),
    'tolmar.scope.a/b': text('a/b', 'B'),
    'tolmar.scope.../x': text('../x', 'Outside'),
  })
  const store = new WebStorageScopeStore(storage)
  expect((await store.models()).map(({ model: { name } }) => name)).toEqual(['Old', 'B'])
  expect(await store.outdated()).toEqual(['a'])

  const read = (await store.load('a'))!
  await store.save({ ...read, model: model('New') }, read.revision)
  expect((await store.load('a'))?.model.name).toBe('New')
  expect(storage.texts.has('tolmar.project.a')).toBe(false)
  // The save above replaced the text, so the revision taken before it no longer matches.
  await expect(store.save(read, read.revision)).rejects.toMatchObject({ key: 'shell.scopeMoved' })
  await expect(store.save({ ...read, path: '../x' })).rejects.toMatchObject({ key: 'shell.badScopePath' })

  const { used } = await store.pressure()
  // Takes a/b along with a, hence no children below.
  await store.remove('a')
  expect((await store.pressure()).used).toBeLessThan(used)
  expect((await store.list()).children).toEqual([])
})
