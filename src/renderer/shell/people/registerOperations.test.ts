import { expect, test } from 'vitest'

import { answerFolderMemory } from '#main/folderSettings/folderMemory.ts'
import { answerMachineSettings } from '#main/folderSettings/machineSettings.ts'
import { hostedRepositories } from '#renderer/hosted/repositories/hostedRepositories.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { BrowserFolder } from '#renderer/storage/folder/opening/browserFolder.ts'
import { browserOpening, browserPersonSettings } from '#renderer/storage/folder/opening/browserOpening.ts'
import { desktopOpening } from '#renderer/storage/folder/opening/desktopOpening.ts'
import { openFolder } from '#renderer/storage/folder/opening/openChosenFolder.ts'
import type { FolderOwn } from '#renderer/storage/folder/sync/folderOwn.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { desktopFolder } from '#test/drivers/desktopFolder.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { hostedServer, signedInPage } from '#test/drivers/hostedServer.ts'
import { pageLocks } from '#test/drivers/pageLocks.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import type { SourcePeople } from '../sources/providerParts.ts'
import { registerOperations } from './registerOperations.ts'
import { readRegister } from './registerReader.ts'

interface Opened {
  readonly repositories: Repositories
  readonly own?: Pick<FolderOwn, 'readSettings' | 'writeSettings'>
  /** Only a server says itself who works there. */
  readonly people?: SourcePeople
}

const diagnostics = { report() {} }

/** Every place to keep work, with the store that people have there. Each opening is as that of the next page. */
const PLACES: readonly { place: string; begin(): Promise<() => Promise<Opened>> }[] = [
  {
    place: 'this browser',
    async begin() {
      const store = new MemoryStore()
      return async () => ({ repositories: repositoriesIn(store, 'browser', 'this browser') })
    },
  },
  {
    place: 'a folder in a tab',
    async begin() {
      const handle = grantedFolder(await temporaryFolder())
      const store = new MemoryStore()
      const mark = { kind: 'directory', name: 'work' } as typeof handle
      return () => {
        const person = browserPersonSettings(new BrowserFolder(store, mark, async () => true))
        return openFolder({ ...browserOpening(handle), person }, { diagnostics })
      }
    },
  },
  {
    place: 'a folder on the desktop',
    async begin() {
      const [root, userData] = [await temporaryFolder(), await temporaryFolder()]
      answerMachineSettings(userData)
      answerFolderMemory(userData)
      return async () => {
        const { files, history, settings } = await desktopFolder(root)
        return openFolder(desktopOpening(files, { root, name: 'work' }, { history, settings }), {
          diagnostics,
        })
      }
    },
  },
  {
    place: 'a shared server',
    async begin() {
      const environment = await hostedServer()
      const { fetch } = signedInPage(environment, 'Ada')
      const connection = { origin: environment.origin, fetch }
      return async () => ({
        repositories: hostedRepositories({ connection, elsewhere: () => 'elsewhere' }),
        people: { me: () => 'ada' },
      })
    },
  },
]

async function keptIn({ repositories, own, people }: Opened) {
  const { me, policy } = await readRegister(repositories, people)
  return { me, policy, sync: await own?.readSettings() }
}

test.each(PLACES)(
  'what people choose for their work holds from its next opening on: $place',
  async ({ begin }) => {
    pageLocks()
    const open = await begin()
    const { repositories, own, people } = await open()
    const { setMe, setPolicy } = registerOperations(() => ({ repositories }), {
      refresh: async () => {},
      readAfter: (work) => work(),
      today: () => '2026-06-01',
    })
    const policy = { keepNameDays: 90, removeAfterDays: 30, agentsSee: 'pseudonyms' } as const
    const sync = { pullOnOpen: true, pushAfterSnapshot: true }
    await setPolicy(policy)
    await setMe('ada')
    await own?.writeSettings(sync)
    const chosen = { me: 'ada', policy, sync: own && sync }
    expect(await keptIn(await open())).toEqual(chosen)

    await setMe()
    expect(await keptIn(await open())).toEqual({ ...chosen, me: people?.me?.() })
  },
)
