import disk from 'node:fs/promises'
import { syncBuiltinESMExports } from 'node:module'

import { IDBFactory, IDBKeyRange } from 'fake-indexeddb'
import { expect, onTestFinished, test, vi } from 'vitest'

import { nodesOf } from '#renderer/model/repositories/readScopes.ts'
import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { readsAfterWrites } from '#renderer/shell/places/readsAfterWrites.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { desktopFolder } from '#test/drivers/desktopFolder.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { folderMemory } from '#test/drivers/openedFolder.ts'
import { pageLocks } from '#test/drivers/pageLocks.ts'
import { addDuty } from '#test/drivers/storeContract.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { bringIn } from '../../workingFile/bringIn.ts'
import { browserOpening } from './browserOpening.ts'
import { desktopOpening } from './desktopOpening.ts'
import { destinationIn } from './destinationIn.ts'
import type { FolderOpening } from './folderOpening.ts'
import { openFolder } from './openChosenFolder.ts'

type Change = (...asked: unknown[]) => Promise<unknown>
type Memory = ReturnType<typeof folderMemory>

/** Does the work on a disk that takes so many changes and none after them. Answers whether that stopped it. */
async function stopsAfter(changes: number, { landing }: Memory, work: () => Promise<unknown>) {
  let left = changes
  const { copyFile, link, mkdir, open, rename, rm, unlink, writeFile } = disk
  const kept = { copyFile, link, mkdir, open, rename, rm, unlink, writeFile }
  const stopping = Object.entries(kept).map(([name, change]) => {
    const stops: Change = (...asked) => {
      const isReading = name === 'open' && typeof asked[1] !== 'string'
      if (!isReading) left -= 1
      return !isReading && left < 0 ? Promise.reject(new Error('stopped')) : (change as Change)(...asked)
    }
    return [name, stops]
  })
  const { write } = landing
  const goOn = () => {
    Object.assign(disk, kept)
    syncBuiltinESMExports()
    landing.write = write
  }
  onTestFinished(goOn)
  Object.assign(disk, Object.fromEntries(stopping))
  syncBuiltinESMExports()
  // A page that has stopped takes no note back.
  landing.write = async (begun) => (begun || left >= 0 ? write(begun) : undefined)
  await work().catch(() => {})
  goOn()
  return left < 0
}

/** The repositories of a folder as the next page has them. */
async function opened(opening: FolderOpening) {
  return (await openFolder(opening, { diagnostics: { report: () => {} } })).repositories
}

const HOMES = [
  { home: 'in a tab', reach: async (root: string) => browserOpening(grantedFolder(root)) },
  {
    home: 'on the desktop',
    async reach(root: string) {
      const { files, history } = await desktopFolder(root)
      return desktopOpening(files, { root, name: 'Acme' }, { history })
    },
  },
]

const WITHOUT_MOVES = {
  home: 'in a tab that cannot rename files',
  reach: async (root: string) => browserOpening(grantedFolder(root, { moves: false })),
}

test.each([...HOMES, WITHOUT_MOVES])(
  'a save lands whole, whichever change of the disk it stopped at $home',
  async ({ reach }) => {
    pageLocks()
    vi.spyOn(process.stderr, 'write').mockReturnValue(true)
    const decision = {
      id: 'd',
      number: 1,
      title: 'Old',
      status: 'reviewing',
      date: '2026-01-01',
      body: '',
      signers: [],
    }
    const steps = [
      addDuty('one'),
      { type: 'decision.update', id: 'd', patch: { title: 'New' } },
      { type: 'scope.describe', patch: { client: 'Acme' } },
      { type: 'image.remove', name: 'logo.svg' },
    ].map((command) => stepOf(command))

    for (let changes = 0, isStopped = true; isStopped; changes += 1) {
      const root = await temporaryFolder({
        'scope.json': stableJson({ name: 'A', id: 'a', version: 19 }),
        'model.json': stableJson({ elements: [], relations: [] }),
        'images/logo.svg': '<svg/>',
      })
      const memory = folderMemory()
      const { scopes } = await opened({ ...(await reach(root)), ...memory })
      const added = await scopes.apply([{ scope: 'a', steps: [stepOf({ type: 'decision.add', decision })] }])
      const work = [{ scope: 'a', steps, expects: landed(added).revisions[0]! }]

      isStopped = await stopsAfter(changes, memory, () => scopes.apply(work))

      const { scopes: next } = await opened({ ...(await reach(root)), ...memory })
      expect([changes, await next.apply(work)]).toEqual([changes, { revisions: [expect.any(String)] }])
      expect(await next.state('a')).toMatchObject({
        client: 'Acme',
        images: [],
        model: { decisions: [{ title: 'New' }], responsibilities: [{ id: 'one' }] },
      })
    }
  },
)

test.each(HOMES)(
  'a scope that moves stands once, and is named where it is, whichever change of the disk it stopped at $home',
  async ({ reach }) => {
    pageLocks()
    vi.spyOn(process.stderr, 'write').mockReturnValue(true)
    const crm = { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' }
    const modelOf = (...elements: readonly object[]) => stableJson({ elements, relations: [] })

    for (let changes = 0, isStopped = true; isStopped; changes += 1) {
      const root = await temporaryFolder({
        'scope.json': stableJson({ name: 'A', id: 'a', version: 19 }),
        'model.json': modelOf({ ...crm, ref: 'sales' }),
        'sales/scope.json': stableJson({ name: 'Sales', version: 19 }),
        'sales/model.json': modelOf(crm),
      })
      const memory = folderMemory()
      const { scopes } = await opened({ ...(await reach(root)), ...memory })
      const sales = (await scopes.tree()).root.children[0]!.id

      isStopped = await stopsAfter(changes, memory, () => scopes.move(sales, 'buyers', undefined, ['']))

      const { scopes: next } = await opened({ ...(await reach(root)), ...memory })
      const places = (await next.tree()).root.children.map(({ address }) => address)
      const named = (await next.state('a'))?.model.elements.map(({ ref }) => ref)
      const held = (await next.state(sales))?.model.elements.map(({ id }) => id)
      expect([changes, places, held]).toEqual([changes, named, ['crm']])
    }
  },
)

test('a scope that moves is named where it is, also where its page outlived the host for a moment', async () => {
  pageLocks()
  vi.stubGlobal('indexedDB', new IDBFactory())
  vi.stubGlobal('IDBKeyRange', IDBKeyRange)
  onTestFinished(() => void vi.unstubAllGlobals())
  const root = await temporaryFolder({
    'scope.json': stableJson({ name: 'A', id: 'a', version: 19 }),
    'model.json': stableJson({
      elements: [{ id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live', ref: 'sales' }],
      relations: [],
    }),
    'sales/scope.json': stableJson({ name: 'Sales', id: 's', version: 19 }),
  })
  const { files, history } = await desktopFolder(root)
  const openedOver = (host: typeof files) => opened(desktopOpening(host, { root, name: 'Acme' }, { history }))

  let hasGone = false
  const going = new Proxy(files, {
    get: (_, name: keyof typeof files) =>
      name === 'onChanged'
        ? files.onChanged
        : async (...asked: unknown[]) => {
            if (hasGone) throw new Error('The host has gone.')
            const answer = await (files[name] as Change)(...asked)
            hasGone = name === 'move'
            return answer
          },
  })
  const { scopes } = await openedOver(going)
  await scopes.move('s', 'buyers', undefined, ['']).catch(() => {})
  expect(hasGone).toBe(true)

  const { scopes: next } = await openedOver(files)
  expect((await next.state('a'))?.model.elements.map(({ ref }) => ref)).toEqual(['buyers'])
})

const ARRIVING = ['', 'sales', 'sales/shops'].map((path) => ({
  ...bareScope(path, `New ${path}`),
  imageLibrary: [{ file: 'logo.svg', url: `data:image/svg+xml;base64,${btoa('<svg/>')}` }],
}))

const ADA = { id: 'ada', pseudonym: 'Otter', kind: 'internal', state: 'active', name: 'Ada' } as const

const WAYS_IN: readonly { folder: string; bring(opening: FolderOpening): Promise<unknown> }[] = [
  {
    folder: 'the open folder',
    async bring(opening) {
      const repositories = await opened(opening)
      // As the screens have them.
      const into = { ...repositories, scopes: readsAfterWrites(repositories.scopes) }
      return bringIn(into, { top: ARRIVING[0]!, rest: ARRIVING.slice(1), people: [ADA], unopened: [] })
    },
  },
  {
    folder: 'another folder',
    bring: async (opening) => (await destinationIn(opening)).place(ARRIVING, { people: [ADA] }),
  },
]

test.each(HOMES.flatMap((home) => WAYS_IN.map((way) => ({ ...home, ...way }))))(
  'an organisation that comes into $folder is there or not, whichever change of the disk it stopped at $home',
  async ({ reach, bring }) => {
    pageLocks()
    vi.spyOn(process.stderr, 'write').mockReturnValue(true)
    const seen = new Set<string>()
    for (let changes = 0, isStopped = true; isStopped; changes += 1) {
      const root = await temporaryFolder({
        'scope.json': stableJson({ name: 'Old', id: 'a', version: 19 }),
        'model.json': stableJson({ elements: [], relations: [] }),
      })
      const memory = folderMemory()
      const opening = { ...(await reach(root)), ...memory }

      isStopped = await stopsAfter(changes, memory, () => bring(opening))

      const { scopes, people } = await opened({ ...(await reach(root)), ...memory })
      const arrived = [...nodesOf((await scopes.tree()).root), ...(await people.list()).people]
      seen.add(arrived.map(({ name }) => name).join())
    }
    expect([...seen]).toEqual(['Old', [...ARRIVING.map(({ model }) => model.name), ADA.name].join()])
  },
)
