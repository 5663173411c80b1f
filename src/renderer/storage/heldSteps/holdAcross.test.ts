import { expect, onTestFinished, test, vi } from 'vitest'

import type { KeyValueStore } from '#renderer/host/browserStorage.ts'
import { hostedRepositories } from '#renderer/hosted/repositories/hostedRepositories.ts'
import { newObservation } from '#renderer/model/analysis/observations.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { landAnalysis, type LandsAnalysis } from '#renderer/model/repositories/landAnalysis.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { withApply } from '#renderer/model/repositories/withApply.ts'
import { translator } from '#shared/words/translate.ts'
import { browserTexts } from '#test/drivers/browserTexts.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { hostedServer, signedInPage } from '#test/drivers/hostedServer.ts'
import { folderMemory, openedFolder } from '#test/drivers/openedFolder.ts'
import { openSession } from '#test/drivers/openSession.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { repositoriesIn } from '../kept/keptRepositories.ts'
import { MemoryStore } from '../transactions/memoryStore.ts'
import type { TransactionalStore } from '../transactions/transactionalStore.ts'
import { heldSteps } from './heldSteps.ts'
import { recoverHeld } from './recoverHeld.ts'

const seen = newObservation({ id: 'seen', number: 1, title: 'Seen', date: '2026-01-01', t: translator('en') })
const rename = { type: 'observation.update', id: 'seen', patch: { title: 'Typed before' } }

const pageOn = (texts: KeyValueStore, store: TransactionalStore, id: string, before?: string) =>
  heldSteps('here', texts, { services: {}, page: { id, ...(before !== undefined && { before }) }, store })

interface Way {
  readonly openings: () => Promise<() => ScopeRepository>
  readonly from: string
  readonly hasWritten: boolean
  readonly daysAgo?: number
  /** The open scope has got its part, and is not yet written. */
  readonly dispatches?: boolean
  readonly isCut?: boolean
}

const STORES: readonly { store: string; openings: Way['openings'] }[] = [
  {
    store: 'the browser',
    async openings() {
      const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
      return () => scopes
    },
  },
  {
    store: 'a folder',
    async openings() {
      const root = await temporaryFolder()
      const memory = folderMemory()
      return () => openedFolder(grantedFolder(root), memory).repositories.scopes
    },
  },
  {
    store: 'a shared server',
    async openings() {
      const environment = await hostedServer()
      const { fetch } = signedInPage(environment, 'Ada')
      const connection = { origin: environment.origin, fetch }
      return () => hostedRepositories({ connection, elsewhere: () => 'elsewhere' }).scopes
    },
  },
]

test.each(
  STORES.flatMap((each) => [
    { ...each, when: 'before the first scope is written', from: 'open', hasWritten: false },
    { ...each, when: 'between the writes of two scopes', from: 'open', hasWritten: true },
    { ...each, when: 'after it has left the scope that is not open', from: 'other', hasWritten: true },
    { ...each, when: 'between the writes, a week ago,', from: 'other', hasWritten: true, daysAgo: 7 },
    { ...each, when: 'as the open scope gets its part', from: 'open', hasWritten: true, dispatches: true },
    { ...each, when: 'once the open scope has its part', from: 'other', hasWritten: true, dispatches: true },
    {
      ...each,
      when: 'with the power, then,',
      from: 'other',
      hasWritten: true,
      dispatches: true,
      isCut: true,
    },
  ]),
)('a record whose page goes $when lands in one scope of $store', async (way) => {
  const { openings, from, hasWritten, daysAgo = 0, dispatches, isCut }: Way = way
  const open = await openings()
  const scopes = open()
  for (const path of ['open', 'other']) await ensureScope(scopes, path, { name: path })
  await changeScope(scopes, from, () => [{ type: 'observation.add', observation: seen }])
  const { id, model, revision } = (await readScope(scopes, 'open'))!
  const session = openSession(model)

  const [texts, store] = [browserTexts(), new MemoryStore()]
  const page = pageOn(texts, store, 'gone')
  if (from === 'open') {
    session.dispatch(rename)
    page.hold({ id, address: 'open' }, revision, [stepOf(rename)])
  }
  await new Promise<void>((gone) => {
    const dying = withApply(scopes, async (...work) => {
      const answer = hasWritten && (await scopes.apply(...work))
      if (answer && dispatches) return answer
      gone()
      return new Promise(() => {})
    })
    const lands: LandsAnalysis = {
      scope: 'open',
      scopes: dying,
      session: {
        indexed: session.indexed,
        dispatch(command) {
          if (from === 'other') page.hold({ id, address: 'open' }, revision, [stepOf(command)])
          gone()
          return true
        },
      },
      save: () => new Promise(() => {}),
      writable: () => true,
      holdAcross: (others, own) => page.holdAcross({ id, address: 'open' }, stepOf(own), others),
    }
    void landAnalysis(lands, ['open', 'other'], (read) => {
      const moving = read.get(from)!.observations
      return new Map(
        Array.from(read, ([path, lists]) => [path, { ...lists, observations: path === from ? [] : moving }]),
      )
    })
  })

  vi.useFakeTimers({ now: Date.now() + daysAgo * 24 * 60 * 60 * 1000, toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  // The browser's texts reach the disk late.
  const left = isCut ? browserTexts() : texts
  const next = open()
  expect(await recoverHeld(next, pageOn(left, store, 'next', 'gone'))).toMatchObject({ dropped: 0 })
  const titles = async (path: string) =>
    ((await readScope(next, path))!.model.observations ?? []).map(({ title }) => title)
  const to = from === 'open' ? 'other' : 'open'
  expect(await titles(to)).toEqual([from === 'open' ? 'Typed before' : 'Seen'])
  expect(await titles(from)).toEqual([])
  expect(await pageOn(left, store, 'later', 'gone').left()).toEqual([])
})
