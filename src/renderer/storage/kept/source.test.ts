/*
 * Exercises Source over a store in memory, through the repositories built on it: planting a fresh
 * store, bringing earlier work in once, and settling scopes that both sides have changed. Every
 * call of opened makes a new Source, so two calls over one store act as a later visit or a second
 * tab. What a start did is read back with lastBrought, and its effect on a scope through its
 * duties and history. The last test checks fingerprint by itself.
 */
import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { nodesOf, readScope } from '#renderer/model/repositories/readScopes.ts'
import { type ScopeContent, emptyContent } from '#renderer/model/scopes/scopeContent.ts'
import { fingerprint } from '#shared/files/fingerprint.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import { MemoryStore } from '../transactions/memoryStore.ts'
import type { BroughtWork } from './broughtWork.ts'
import { repositoriesOver } from './keptRepositories.ts'
import { Source } from './source.ts'

/**
 * Each duty is used as both id and name, so that a test can state a scope's content as a plain
 * list of ids.
 */
function content(name: string, ...duties: string[]): ScopeContent {
  const empty = emptyContent(name)
  return { ...empty, model: { ...empty.model, responsibilities: duties.map((id) => ({ id, name: id })) } }
}

/**
 * Makes one brought scope for each address, and lets more override the rest, such as force or
 * settle. The subject and the safeguard turn up later as the subjects of history entries.
 */
function work(scopes: Record<string, ScopeContent>, more: Partial<BroughtWork> = {}): BroughtWork {
  return {
    scopes: Object.entries(scopes).map(([address, brought]) => ({
      address,
      content: brought,
      bytes: [],
      updatedAt: '2026-01-02T00:00:00.000Z',
    })),
    subject: 'brought',
    safeguard: 'before',
    note: 'seen',
    ...more,
  }
}

/** Opens a store as a page does that finds this work elsewhere. */
async function opened(store: MemoryStore, brought?: BroughtWork) {
  // This prepare ignores the note and the freshness it is given, so the same work is offered at
  // every start and the landing has to notice that nothing is new.
  const source = new Source(store, { id: 'memory', by: 'me', bring: { prepare: async () => brought } })
  await source.ready()
  const { scopes, history, index } = repositoriesOver(source)
  // History is asked for by the scope's id, so the address is resolved first. A missing scope
  // makes this throw, while duties answers undefined for it.
  const entries = async (address: string) =>
    (await history.entries({ scopes: [(await readScope(scopes, address))!.id] })).entries
  return {
    source,
    scopes,
    index,
    duties: async (address: string) =>
      (await readScope(scopes, address))?.model.responsibilities?.map(({ id }) => id),
    subjects: async (address: string) => (await entries(address)).map(({ subject }) => subject),
    times: async (address: string) => (await entries(address)).map(({ at }) => at),
  }
}

test('a fresh store takes the earlier work, and takes it once', async () => {
  const store = new MemoryStore()
  const earlier = work({ 'a/b': content('B', 'one'), 'a/c': content('C'), '': content('Acme', 'top') })
  const first = await opened(store, earlier)
  expect([await first.duties(''), await first.duties('a/b')]).toEqual([['top'], ['one']])
  expect(await first.subjects('')).toEqual(['brought'])
  expect((await readScope(first.scopes, 'a/b'))?.updatedAt).toBe('2026-01-02T00:00:00.000Z')

  const { revision, root } = await first.scopes.tree()
  // Nothing was brought for 'a' itself, yet it stands in the tree as the parent of 'a/b' and
  // 'a/c'.
  expect(nodesOf(root).map(({ address }) => address)).toEqual(['', 'a', 'a/b', 'a/c'])
  const second = await opened(store, earlier)
  // The same work was offered again, and an unchanged revision shows that the second start left
  // the tree alone.
  expect((await second.scopes.tree()).revision).toBe(revision)
  expect(await second.subjects('a/b')).toEqual(['brought'])
  expect(await second.source.lastBrought()).toEqual({ note: 'seen', refused: [], diverged: [] })
})

test('two tabs that open a fresh store at once plant it and take the earlier work once', async () => {
  const store = new MemoryStore()
  // Both starts can see a fresh store before either has written. The write transaction looks at
  // the standing again, so the later one finds the store planted and drops its work.
  const tabs = await Promise.all([1, 2].map(() => opened(store, work({ a: content('A', 'one') }))))
  const trees = await Promise.all(tabs.map(({ scopes }) => scopes.tree()))
  expect(trees[0]).toEqual(trees[1])
  expect(trees[0]!.root.children).toHaveLength(1)
  expect(await tabs[0]!.subjects('a')).toEqual(['brought'])
})

test.each([
  {
    answer: 'takes the earlier work over it, with the own work kept in the history',
    bring: work({ a: content('Later', 'later') }, { force: true }),
    duties: ['later'],
    subjects: ['brought', 'before', 'brought'],
    told: ['a'],
  },
  {
    answer: 'keeps the own work',
    bring: work({ a: content('A', 'later') }, { settle: ['a'] }),
    duties: ['one', 'own'],
    subjects: ['brought'],
    told: [],
  },
])(
  'where both sides were changed a person decides, and $answer',
  async ({ bring, duties, subjects, told }) => {
    const store = new MemoryStore()
    const page = await opened(store, work({ a: content('A', 'one') }))
    // The store now holds 'one' and 'own', while the work offered next holds 'later': both sides
    // have moved away from the content first brought.
    await changeScope(page.scopes, 'a', () => [addDuty('own')])

    const next = await opened(store, work({ a: content('A', 'later') }))
    expect((await next.source.lastBrought())?.diverged).toEqual(['a'])
    expect(await next.duties('a')).toEqual(['one', 'own'])

    // Taken after the start and before the answer, so that the checks below see only what the
    // person's answer changed.
    const [tree, index] = [await next.scopes.tree(), await next.index.read()]
    expect(await next.source.bring(async () => bring)).toEqual({ refused: [], diverged: [] })
    const { changed } = (await next.index.since(index.revision))!
    expect(changed.map(({ address }) => address)).toEqual(told)
    // The tree's revision may move only in the case that reports a changed scope; keeping the own
    // work must leave it as it was.
    expect((await next.scopes.tree()).revision === tree.revision).toBe(told.length === 0)
    expect([await next.duties('a'), await next.subjects('a')]).toEqual([duties, subjects])
    const times = await next.times('a')
    // Entries come newest first. The safeguard and the work laid over it come from one landing, so
    // their times must still agree with that order.
    expect(times).toEqual(times.toSorted((one, other) => other - one))
    // The same content is offered once more without force or settle: an answer once given must
    // hold, so nothing counts as diverged any longer.
    const again = await opened(store, work({ a: bring.scopes[0]!.content }))
    expect([await again.duties('a'), (await again.source.lastBrought())?.diverged]).toEqual([duties, []])
  },
)

test('work that was made here first is never written over unasked, but an empty scope is filled', async () => {
  const store = new MemoryStore()
  const { scopes } = await opened(store)
  // Both scopes are made here and not brought in. Only 'own' gets a duty, which is what keeps the
  // earlier work out of it.
  for (const address of ['own', 'empty']) await ensureScope(scopes, address, { name: address })
  await changeScope(scopes, 'own', () => [addDuty('mine')])

  const earlier = work({ own: content('own', 'theirs'), empty: content('empty', 'theirs') })
  const next = await opened(store, earlier)
  expect([await next.duties('own'), await next.duties('empty')]).toEqual([['mine'], ['theirs']])
  expect((await next.source.lastBrought())?.diverged).toEqual(['own'])
})

test('a cause that earlier work addressed with a solution comes in as a root', async () => {
  const { model, ...more } = content('A')
  // The cause has no root field and explains nothing, so the root: true expected below must have
  // been set on the way in.
  const explained = { id: 'haste', title: 'Haste', body: '', explains: [], history: [] }
  const addresses = [{ id: 'haste' }]
  const solution = {
    id: 'slow',
    number: 1,
    title: 'Slow down',
    body: '',
    state: 'idea',
    addresses,
    history: [],
  }
  const analysis = { ...model, causes: [explained], solutions: [solution] } as unknown as StoredModel
  const page = await opened(new MemoryStore(), work({ a: { ...more, model: analysis } }))
  expect((await readScope(page.scopes, 'a'))?.model.causes).toMatchObject([{ id: 'haste', root: true }])
})

test('earlier work that is broken is left out, and the rest comes in', async () => {
  // The elements are a string where a list is needed, and the cast gets that past the type check.
  const torn = { ...content('A'), model: { name: 'A', elements: 'torn' } } as unknown as ScopeContent
  const page = await opened(new MemoryStore(), work({ a: torn, b: content('B', 'one') }))
  expect((await page.source.lastBrought())?.refused).toEqual(['a'])
  expect([await page.duties('a'), await page.duties('b')]).toEqual([undefined, ['one']])
})

test('a scope that does not read is never written over by earlier work', async () => {
  const store = new MemoryStore()
  const page = await opened(store, work({ a: content('A', 'one') }))
  const { id } = (await readScope(page.scopes, 'a'))!
  // Put straight onto the shelf, past the repositories. Format 4 is the current one, so it is the
  // model that makes the scope unreadable and not its version.
  await page.source.write(async (tx) => tx.put('contents', id, { format: 4, model: 'torn' }))

  // Even force, which elsewhere replaces a person's own work, must leave this scope alone.
  const forced = work({ a: content('A', 'later') }, { force: true })
  expect((await page.source.bring(async () => forced)).refused).toEqual(['a'])
  expect(await page.source.read((tx) => tx.get('contents', id))).toEqual({ format: 4, model: 'torn' })
})

test('a start that failed is tried again by the next call', async () => {
  let isBroken = true
  const prepare = async () => {
    if (isBroken) throw new Error('blocked')
    return undefined
  }
  const source = new Source(new MemoryStore(), { id: 'memory', by: 'me', bring: { prepare } })
  const { scopes } = repositoriesOver(source)
  await expect(scopes.tree()).rejects.toThrow('blocked')
  // The same source is used again: it has forgotten the failed start, so this call runs prepare a
  // second time and then plants the root.
  isBroken = false
  expect((await scopes.tree()).root.address).toBe('')
})

test('a print is the same for a text and its bytes, and another for parts cut elsewhere', () => {
  expect(fingerprint(['a'])).toBe(fingerprint([Uint8Array.of(97)]))
  // All three join to 'abc', so three different prints show that the cuts between the parts count
  // too.
  expect(new Set([fingerprint(['ab', 'c']), fingerprint(['a', 'bc']), fingerprint(['abc'])]).size).toBe(3)
  expect(fingerprint([])).toMatch(/^[0-9a-z]{1,11}$/)
})
