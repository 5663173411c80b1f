import disk from 'node:fs/promises'
import { syncBuiltinESMExports } from 'node:module'

import { expect, onTestFinished, test, vi } from 'vitest'

import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { desktopFolder } from '#test/drivers/desktopFolder.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { folderMemory } from '#test/drivers/openedFolder.ts'
import { pageLocks } from '#test/drivers/pageLocks.ts'
import { addDuty } from '#test/drivers/storeContract.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { browserOpening } from './browserOpening.ts'
import { desktopOpening } from './desktopOpening.ts'
import { openFolder } from './openChosenFolder.ts'

type Change = (...asked: unknown[]) => Promise<unknown>

/** Lets the disk take so many changes and none after them, as when the machine stops there. */
function stopAfter(changes: number) {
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
  Object.assign(disk, Object.fromEntries(stopping))
  syncBuiltinESMExports()
  const goOn = () => {
    Object.assign(disk, kept)
    syncBuiltinESMExports()
  }
  onTestFinished(goOn)
  return { goOn, hasStopped: () => left < 0 }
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

test.each(HOMES)(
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
      const scopesOpened = async () => {
        const opening = { ...(await reach(root)), ...memory }
        return (await openFolder(opening, { diagnostics: { report: () => {} } })).repositories.scopes
      }
      const scopes = await scopesOpened()
      const added = await scopes.apply([{ scope: 'a', steps: [stepOf({ type: 'decision.add', decision })] }])
      const work = [{ scope: 'a', steps, expects: landed(added).revisions[0]! }]

      const { goOn, hasStopped } = stopAfter(changes)
      const { write } = memory.landing
      // A page that has stopped takes no note back.
      memory.landing.write = async (begun) => (begun || !hasStopped() ? write(begun) : undefined)
      await scopes.apply(work).catch(() => {})
      isStopped = hasStopped()
      goOn()
      memory.landing.write = write

      const next = await scopesOpened()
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
      const scopesOpened = async () => {
        const opening = { ...(await reach(root)), ...memory }
        return (await openFolder(opening, { diagnostics: { report: () => {} } })).repositories.scopes
      }
      const scopes = await scopesOpened()
      const sales = (await scopes.tree()).root.children[0]!.id

      const { goOn, hasStopped } = stopAfter(changes)
      const { write } = memory.landing
      memory.landing.write = async (begun) => (begun || !hasStopped() ? write(begun) : undefined)
      await scopes.move(sales, 'buyers', undefined, ['']).catch(() => {})
      isStopped = hasStopped()
      goOn()
      memory.landing.write = write

      const next = await scopesOpened()
      const places = (await next.tree()).root.children.map(({ address }) => address)
      const named = (await next.state('a'))?.model.elements.map(({ ref }) => ref)
      const held = (await next.state(sales))?.model.elements.map(({ id }) => id)
      expect([changes, places, held]).toEqual([changes, named, ['crm']])
    }
  },
)
