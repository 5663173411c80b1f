import { beforeEach, describe, expect, test, vi } from 'vitest'

import type { Command } from '#renderer/model/commands/command.ts'
import { changeScope, changeScopes, ensureScope, madeAt } from '#renderer/model/repositories/changeScopes.ts'
import { moveScope } from '#renderer/model/repositories/moveScope.ts'
import { pastScope } from '#renderer/model/repositories/pastScope.ts'
import { placeTogether } from '#renderer/model/repositories/placeTogether.ts'
import { nodeAt, nodesOf, readScope } from '#renderer/model/repositories/readScopes.ts'
import { everyScope } from '#renderer/model/repositories/readWhole.ts'
import type { Applied, Refused, Repositories } from '#renderer/model/repositories/repositories.ts'
import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { emptyContent } from '#renderer/model/scopes/scopeContent.ts'

type StoreRepositories = Omit<Repositories, 'people'>

/** A new, empty organisation, and a way to open the same one again, as another tab or the next page does. */
export interface OpenedStore {
  readonly repositories: StoreRepositories
  again(): Promise<StoreRepositories>
}

export const addDuty = (id: string): Command => ({
  type: 'responsibility.add',
  responsibility: duty(id),
})

export const PNG = Uint8Array.from([0x89, 0x50, 0x4e, 0x47, 1, 2, 3])

/**
 * What every place to keep work holds to. A place that lacks a part of it is no place to keep work.
 * `keepsHistory` is false only while a place is being built.
 */
export function storeContract(
  where: string,
  open: () => Promise<OpenedStore>,
  { keepsHistory = true } = {},
): void {
  describe(`work kept in ${where}`, () => {
    let store: OpenedStore
    let repositories: StoreRepositories
    let scopes: StoreRepositories['scopes']

    beforeEach(async () => {
      store = await open()
      repositories = store.repositories
      scopes = repositories.scopes
    })

    const dutiesAt = async (address: string, from = repositories) =>
      (await readScope(from.scopes, address))?.model.responsibilities?.map(({ id }) => id)
    const addressesIn = async (from = repositories) =>
      nodesOf((await from.scopes.tree()).root).map(({ address }) => address)
    const refusalOf = (answer: object) => (answer as Partial<Refused>).refused
    const stateOf = async (id: string) => (await scopes.state(id))!

    test('what has landed is there when the store is opened again', async () => {
      await ensureScope(scopes, 'sales', { name: 'Sales', kind: 'domain' })
      await changeScope(scopes, 'sales', () => [addDuty('seller')])
      await repositories.settings.write({ of: 'organisation' }, { look: { dark: true } })

      const again = await store.again()
      expect(await readScope(again.scopes, 'sales')).toEqual(await readScope(scopes, 'sales'))
      expect(await dutiesAt('sales', again)).toEqual(['seller'])
      expect(await again.settings.read({ of: 'organisation' })).toEqual({ look: { dark: true } })
    })

    test('a work for several scopes lands whole or not at all', async () => {
      const [a, b] = [
        await ensureScope(scopes, 'a', { name: 'A' }),
        await ensureScope(scopes, 'b', { name: 'B' }),
      ]
      const [first, second] = [stepOf(addDuty('one')), stepOf(addDuty('one'))]
      const before = (await stateOf(a)).revision

      const refused = await scopes.apply([
        { scope: a, steps: [first] },
        { scope: b, steps: [stepOf(addDuty('one')), second] },
      ])
      expect(refused).toEqual({ refused: 'command.taken', scope: b, stepId: second.stepId })
      expect([await dutiesAt('a'), await dutiesAt('b')]).toEqual([undefined, undefined])
      expect((await stateOf(a)).revision).toBe(before)

      const { revisions } = landed(
        await scopes.apply([
          { scope: a, steps: [first], expects: before },
          { scope: b, steps: [stepOf(addDuty('two'))] },
          { scope: a, steps: [stepOf(addDuty('three'))], expects: before },
        ]),
      )
      expect(await dutiesAt('a')).toEqual(['one', 'three'])
      expect(revisions).toEqual([(await stateOf(a)).revision, (await stateOf(b)).revision, revisions[0]])
    })

    test('work that is sent again lands once, also by the next page', async () => {
      const a = await ensureScope(scopes, 'a', { name: 'A' })
      const b = await ensureScope(scopes, 'b', { name: 'B' })
      const step = stepOf(addDuty('one'))
      const work = [{ scope: a, steps: [step], expects: (await stateOf(a)).revision }]
      const first = landed(await scopes.apply(work))

      const again = await store.again()
      expect(await again.scopes.apply(work)).toEqual(first)
      expect(await dutiesAt('a')).toEqual(['one'])
      expect(await scopes.apply([{ scope: b, steps: [step] }])).toEqual({
        refused: 'step.elsewhere',
        scope: b,
        stepId: step.stepId,
      })
    })

    test('of two writers who read the same revision one lands, and the other is told', async () => {
      const a = await ensureScope(scopes, 'a', { name: 'A' })
      const other = await store.again()
      const expects = (await stateOf(a)).revision
      const answers: (Applied | Refused)[] = await Promise.all([
        scopes.apply([{ scope: a, steps: [stepOf(addDuty('one'))], expects }]),
        other.scopes.apply([{ scope: a, steps: [stepOf(addDuty('two'))], expects }]),
      ])
      expect(answers.flatMap((answer) => refusalOf(answer) ?? [])).toEqual(['shell.scopeMoved'])
      expect(await dutiesAt('a')).toHaveLength(1)
    })

    test('a change is worked out again until it lands on what others have written', async () => {
      await ensureScope(scopes, 'a', { name: 'A' })
      await ensureScope(scopes, 'b', { name: 'B' })
      const other = await store.again()
      const apply = scopes.apply.bind(scopes)
      const spied = vi.spyOn(scopes, 'apply')
      for (const id of ['other1', 'other2']) {
        spied.mockImplementationOnce(async (work) => {
          await changeScope(other.scopes, 'a', () => [addDuty(id)])
          return apply(work)
        })
      }
      const changed = await changeScopes(
        scopes,
        ['a', 'b', 'a'],
        (read) =>
          new Map([
            ['a', [addDuty(`after${read.get('a')!.model.responsibilities?.length ?? 0}`)]],
            ['b', []],
          ]),
      )
      expect(changed?.get('a')?.model.responsibilities?.map(({ id }) => id)).toEqual([
        'other1',
        'other2',
        'after2',
      ])
      expect(
        await changeScopes(scopes, ['a', 'gone'], () => new Map([['a', [addDuty('x')]]])),
      ).toBeUndefined()
      expect(await dutiesAt('a')).toHaveLength(3)
    })

    test.each([
      { address: 'x/Y', refused: 'shell.badScopePath' },
      { address: '', refused: 'shell.scopeTaken' },
      { address: 'a', refused: 'shell.scopeTaken' },
    ])('no scope is made at "$address"', async ({ address, refused }) => {
      await ensureScope(scopes, 'a', { name: 'A' })
      expect(refusalOf(await scopes.create(address, { name: 'X' }))).toBe(refused)
      expect(await addressesIn()).toEqual(['', 'a'])
    })

    test('a scope is made with those above it, and removed with those below it', async () => {
      const { revision } = await scopes.tree()
      const made = await madeAt(scopes, 'a/b/c', { name: 'C', client: 'Acme' })
      const tree = await scopes.tree()
      expect(tree.revision).not.toBe(revision)
      expect(nodeAt(tree.root, 'a/b')).toMatchObject({ name: 'b', parent: nodeAt(tree.root, 'a')!.id })
      expect(nodeAt(tree.root, 'a/b/c')).toMatchObject({
        id: made.id,
        name: 'C',
        client: 'Acme',
        diagrams: 0,
      })

      const a = nodeAt(tree.root, 'a')!.id
      expect(refusalOf(await scopes.remove(a, undefined, { leafOnly: true }))).toBe('shell.scopeHasChildren')
      expect(refusalOf(await scopes.remove(made.id, 'another revision'))).toBe('shell.scopeMoved')
      expect(refusalOf(await scopes.remove(tree.root.id))).toBe('shell.badScopePath')
      expect(landed(await scopes.remove(a)).removed).toHaveLength(3)
      expect(await addressesIn()).toEqual([''])
      expect(await scopes.remove(a)).toEqual({ removed: [] })
      expect(await scopes.state(made.id)).toBeUndefined()
      expect(refusalOf(await scopes.apply([{ scope: a, steps: [stepOf(addDuty('x'))] }]))).toBe(
        'shell.scopeGone',
      )
    })

    test('a moved scope takes along those below it, its pictures and whoever names it', async () => {
      const inner = await ensureScope(scopes, 'a/b/d', { name: 'D' })
      await ensureScope(scopes, 'x', { name: 'X' })
      await ensureScope(scopes, 'ab', { name: 'Not in it' })
      const links = (path: string) => [{ path, from: '2026-01-01' }]
      const pointing = { type: 'scope.describe', patch: { relevantTo: links('a/b/d') } }
      await changeScope(scopes, 'x', () => [pointing])
      await changeScope(scopes, 'a/b', () => [pointing])

      const told: string[] = []
      await moveScope(scopes, repositories.index, 'a/b', 'c', {
        carried: (address) => told.push(address),
        refused: (address, key) => told.push(`${address} ${key}`),
      })
      expect(told).toEqual(['x', 'c'])
      for (const naming of told) expect((await readScope(scopes, naming))?.relevantTo).toEqual(links('c/d'))
      expect(await addressesIn()).toEqual(['', 'a', 'ab', 'c', 'c/d', 'x'])
      expect((await stateOf(inner)).address).toBe('c/d')

      const c = nodeAt((await scopes.tree()).root, 'c')!.id
      expect(refusalOf(await scopes.move(c, 'c/d/e'))).toBe('shell.scopeIntoItself')
      expect(refusalOf(await scopes.move(c, 'x'))).toBe('shell.scopeTaken')
      expect(refusalOf(await scopes.move(c, 'docs'))).toBe('shell.badScopePath')
      expect(refusalOf(await scopes.move(c, 'y', 'another revision'))).toBe('shell.scopeMoved')
      expect(refusalOf(await scopes.move('nobody', 'y'))).toBe('shell.scopeGone')
    })

    test('a picture is named only once its bytes are kept', async () => {
      const { images } = repositories
      const a = await ensureScope(scopes, 'a', { name: 'A' })
      const entry = { name: 'plans/floor.png', mediaType: 'image/png', size: PNG.length, width: 1, height: 1 }
      const contentAddress = `sha256:${'0'.repeat(64)}`
      const early = stepOf({ type: 'image.add', image: { ...entry, contentAddress } })
      expect(await scopes.apply([{ scope: a, steps: [early] }])).toEqual({
        refused: 'shell.imageBytesGone',
        scope: a,
        stepId: early.stepId,
      })
      expect(refusalOf(await images.put(a, 'a b.png', PNG))).toBe('shell.imageBadName')
      expect(refusalOf(await images.put(a, 'a.gif', PNG))).toBe('shell.imageBadType')
      expect(refusalOf(await images.put('nobody', 'a.png', PNG))).toBe('shell.scopeGone')

      const kept = landed(await images.put(a, entry.name, PNG))
      expect(await images.bytesAt(a, kept.contentAddress)).toEqual({ mediaType: 'image/png', bytes: PNG })
      const image = { ...entry, ...kept }
      landed(await scopes.apply([{ scope: a, steps: [stepOf({ type: 'image.add', image })] }]))
      expect(await images.bytes(a, entry.name)).toEqual({ mediaType: 'image/png', bytes: PNG })
      expect(await images.find(a, entry.name)).toEqual(image)
      expect(await images.list(a, '')).toEqual({ images: [], imageFolders: ['plans'] })
      expect(await images.list(a, 'plans')).toEqual({ images: [image], imageFolders: [] })
      expect(await images.list(a, 'pla')).toEqual({ images: [], imageFolders: [] })
    })

    test.runIf(keepsHistory)('the history brings back a scope as it stood', async () => {
      const { history } = repositories
      const a = await ensureScope(scopes, 'a', { name: 'A' })
      await changeScope(scopes, 'a', () => [addDuty('one')])
      const [first] = await history.record({ scopes: [a], subject: 'First' })
      const then = await scopes.state(a)
      await changeScope(scopes, 'a', () => [addDuty('two')])
      const [second] = await history.record({ scopes: [a] })

      expect(first).toMatchObject({ scope: a, subject: 'First', labels: [] })
      expect(await history.record({ scopes: [a] })).toEqual([])
      expect((await history.stateAt(a, first!.id))?.model).toEqual(then?.model)
      expect(await history.stateAt(a, 'no entry')).toBeUndefined()

      const page = await history.entries({ scopes: [a], limit: 1 })
      expect(page.entries.map(({ id }) => id)).toEqual([second!.id])
      const next = await history.entries({ scopes: [a], limit: 1, after: page.next! })
      expect(next.entries.map(({ id }) => id)).toEqual([first!.id])
      const ofRecord = await history.entries({ scopes: [a], record: { kind: 'responsibility', id: 'one' } })
      expect(ofRecord.entries.map(({ id }) => id)).toEqual([first!.id])

      expect(await history.label(a, first!.id, 'Été 1')).toBe('done')
      expect(await history.label(a, second!.id, 'ete  1!')).toBe('exists')
      expect(await history.label(a, second!.id, '!')).toBe('unnamed')
      expect(await history.label(a, 'no entry', 'x')).toBe('gone')
      expect((await history.entries({ scopes: [a] })).entries.at(-1)?.labels).toEqual(['Été 1'])
    })

    test.runIf(keepsHistory)('every entry names a scope that has moved where it is now', async () => {
      const { history, index } = repositories
      const naming = await Promise.all(['a', 'b/c'].map((at) => ensureScope(scopes, at, { name: at })))
      await ensureScope(scopes, 'b/d', { name: 'D' })
      const pointing = { type: 'scope.describe', patch: { relevantTo: [{ path: 'b/d' }] } }
      for (const at of ['a', 'b/c']) await changeScope(scopes, at, () => [pointing])
      await history.record({})
      await moveScope(scopes, index, 'b', 'a/b')
      await moveScope(scopes, index, 'a/b', 'z')

      const { entries } = await history.entries({ scopes: naming })
      const past = await Promise.all(entries.map((entry) => pastScope(repositories, entry)))
      expect(past.length).toBeGreaterThan(3)
      expect(new Set(past.flatMap((state) => state?.relevantTo?.map(({ path }) => path)))).toEqual(
        new Set(['z/d']),
      )
    })

    test('the index tells what changed since it was read', async () => {
      const { index } = repositories
      const a = await ensureScope(scopes, 'a', { name: 'A' })
      const b = await ensureScope(scopes, 'b', { name: 'B' })
      const { revision, scopes: read } = await index.read()
      expect(read.map(({ address }) => address).toSorted()).toEqual(['', 'a', 'b'])
      expect(await index.since(revision)).toEqual({ revision, changed: [], removed: [] })

      await changeScope(scopes, 'a', () => [addDuty('one')])
      await scopes.remove(b)
      const since = await index.since(revision)
      expect(since?.changed.map(({ id, model }) => ({ id, duties: model.responsibilities }))).toEqual([
        { id: a, duties: [duty('one')] },
      ])
      expect(since?.removed).toEqual([b])
      expect(await index.since('another store.1')).toBeUndefined()
    })

    test('settings of the organisation, the person and each scope are merged apart', async () => {
      const { settings } = repositories
      const a = await ensureScope(scopes, 'a', { name: 'A' })
      await settings.write({ of: 'person' }, { a: { b: 1 }, c: 1 })
      expect(await settings.write({ of: 'person' }, { a: { d: 2 }, c: null })).toEqual({ a: { b: 1, d: 2 } })
      await settings.write({ of: 'scope', scope: a }, { a: 3 })
      expect(await settings.read({ of: 'scope', scope: a })).toEqual({ a: 3 })
      expect(await settings.read({ of: 'organisation' })).toEqual({})
    })

    test('whole scopes land together and are read whole again', async () => {
      const content = {
        ...emptyContent('Inner'),
        model: { ...emptyContent('Inner').model, responsibilities: [duty('one')] },
      }
      await placeTogether(repositories, [
        { address: 'a/b', content, pictures: [{ name: 'p.png', bytes: PNG }] },
        { address: 'a', content: emptyContent('Outer', { kind: 'domain' }) },
      ])
      const whole = await everyScope(repositories)
      expect(whole.map(({ path, model }) => [path, model.name])).toEqual([
        ['a', 'Outer'],
        ['a/b', 'Inner'],
      ])
      expect(whole[1]).toMatchObject({
        model: content.model,
        imageLibrary: [{ file: 'p.png', url: 'data:image/png;base64,iVBORwECAw==' }],
      })
    })

    test.each([
      {
        failure: 'a picture that cannot be',
        arriving: { address: 'm/n', pictures: [{ name: 'p.gif', bytes: PNG }] },
        key: 'shell.imageBadType',
      },
      { failure: 'an address that cannot be', arriving: { address: 'm/N' }, key: 'shell.badScopePath' },
      {
        failure: 'a scope found where none was seen',
        arriving: { address: 'held', checked: {} },
        key: 'shell.scopeMoved',
      },
    ])('whole scopes land not at all for $failure', async ({ arriving, key }) => {
      await ensureScope(scopes, 'held', { name: 'Held' })
      const content = emptyContent('New')
      const placing = placeTogether(repositories, [
        { address: 'first', content },
        { content, ...arriving },
      ])
      await expect(placing).rejects.toMatchObject({ name: 'ShellError', key })
      expect(await addressesIn()).toEqual(['', 'held'])
      expect((await readScope(scopes, 'held'))?.model.name).toBe('Held')
    })
  })
}

function duty(id: string) {
  return { id, name: id }
}
