import { expect, test, vi } from 'vitest'

import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { nodeAt, nodesOf, readScope } from '#renderer/model/repositories/readScopes.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { isRefused, landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { emptyContent } from '#renderer/model/scopes/scopeContent.ts'
import { createScopeAt } from '#renderer/model/treeIndex/createScopeAt.ts'
import { hostedServer, salesServer, signedInPage } from '#test/drivers/hostedServer.ts'
import { addDuty, storeContract } from '#test/drivers/storeContract.ts'

import { keptCopy } from '../copy/keptCopy.ts'
import { carriedAnywhere } from '../olderServer/lacksOf.ts'
import { speakingTo } from '../olderServer/speakingTo.ts'
import { Unreadable } from './answersRead.ts'
import {
  type HostedRepositories,
  hostedRepositories,
  type HostedRepositoriesSettings,
} from './hostedRepositories.ts'
import { ChannelDown } from './hostedScopes.ts'

storeContract('a shared server', async () => {
  const environment = await hostedServer()
  const openedBy = (name: string) => {
    const { fetch } = signedInPage(environment, name)
    const connection = { origin: environment.origin, fetch }
    return hostedRepositories({ connection, elsewhere: () => 'elsewhere' })
  }
  return { repositories: openedBy('Ada'), again: async () => openedBy('Bo') }
})

/** Repositories of Ada's page, which notes what it asks. */
async function askingPage(settings: Partial<HostedRepositoriesSettings> = {}) {
  const { environment } = await salesServer()
  const page = signedInPage(environment, 'Ada')
  const asked: string[] = []
  const kept = keptCopy()
  const repositories = hostedRepositories({
    kept,
    connection: {
      origin: environment.origin,
      async fetch(input, init) {
        const answer = await page.fetch(input, init)
        asked.push(`${answer.status} ${new Request(input, init).url.slice(environment.origin.length)}`)
        return answer
      },
    },
    elsewhere: () => 'elsewhere',
    ...settings,
  })
  const { id } = nodeAt((await repositories.scopes.tree()).root, 'sales')!
  asked.length = 0
  return { environment, repositories, kept, asked, id }
}

test('what was read is not asked for again while the connection lasts, and after it only whether it stands', async () => {
  const { repositories, kept, asked, id } = await askingPage()
  const { scopes, index } = repositories
  kept.connected(true)
  const [one, other] = await Promise.all([scopes.state(id), scopes.state(id)])
  expect([one, await scopes.state(id)]).toEqual([other, other])
  await Promise.all([scopes.tree(), scopes.tree(), index.read()])
  await index.read()
  expect(asked.toSorted()).toEqual([
    '200 /api/index',
    `200 /api/scope/${id}`,
    `200 /api/scope/${id}/owners`,
    '304 /api/tree',
  ])

  asked.length = 0
  kept.connected(false)
  kept.connected(true)
  await repositories.recheckAfterWelcome()
  expect(await scopes.state(id)).toEqual(one)
  expect(asked).toEqual(
    expect.arrayContaining([
      '304 /api/tree',
      expect.stringMatching(/^200 .*index\?since/),
      expect.stringMatching(/\?held=/),
    ]),
  )
})

test.each([
  { expects: '1', command: { type: 'scope.describe', patch: { client: 'A' } }, isRefused: false },
  { expects: '9', command: { type: 'scope.describe', patch: { client: 'A' } }, isRefused: true },
  { expects: '1', command: addDuty('pay'), isRefused: true },
])(
  'what a scope says of itself goes on from the steps of this page: $command.type expecting $expects',
  async ({ expects, command, ...answer }) => {
    const published = { following: () => true, settledAt: async () => 2, connected: () => true }
    const { environment, repositories, id } = await askingPage({ published })
    await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => [addDuty('buy')])
    expect(
      isRefused(await repositories.scopes.apply([{ scope: id, steps: [stepOf(command)], expects }])),
    ).toBe(answer.isRefused)
    published.connected = () => false
    const describing = [{ scope: id, steps: [stepOf({ type: 'scope.describe', patch: {} })], expects }]
    await expect(repositories.scopes.apply(describing)).rejects.toThrow(ChannelDown)
  },
)

test('whole scopes arrive at the lowest address above them all', async () => {
  const { repositories, asked } = await askingPage()
  const { scopes } = repositories
  const work = async (...addresses: readonly string[]) =>
    Promise.all(
      addresses.map(async (address) => ({
        scope: await ensureScope(scopes, address, { name: address }),
        steps: [stepOf({ type: 'scope.replace', content: emptyContent(address) })],
      })),
    )
  await scopes.apply(await work('a/b', 'a/c'))
  await scopes.apply(await work('a/b', 'sales'))
  await scopes.apply(await work('a/b'))
  expect(asked.filter((each) => /landing|apply/.test(each))).toEqual([
    '200 /api/landing?at=a',
    '200 /api/landing?at=',
    '200 /api/apply',
  ])
})

test('nothing is sent that an older server could not keep', async () => {
  const { repositories, asked, id } = await askingPage({
    speaking: () => speakingTo({ generation: 15, folderFormat: 18 })!,
    notSent: (lack) => `no ${lack}`,
  })
  const command = { type: 'role.add', role: { id: 'r', name: 'R', description: 'More' } }
  const step = stepOf(command)
  const lack = carriedAnywhere(command)!
  expect(await repositories.scopes.apply([{ scope: id, steps: [stepOf(addDuty('a')), step] }])).toEqual({
    refused: `no ${lack}`,
    scope: id,
    stepId: step.stepId,
  })
  expect(asked).toEqual([])
})

test('whoever may only read changes neither scopes nor people, and the server ends what a leaver holds', async () => {
  const { environment } = await salesServer()
  const openedBy = (name: string) => {
    const connection = { origin: environment.origin, fetch: signedInPage(environment, name).fetch }
    return hostedRepositories({ connection, elsewhere: () => 'elsewhere' })
  }
  const [bo, cleo] = [openedBy('Bo'), openedBy('Cleo')]
  await expect(cleo.people.add({ name: 'Dee' })).rejects.toMatchObject({ key: 'people.readOnly' })
  expect(await cleo.scopes.create('x', { name: 'X' })).toEqual({ refused: 'shell.scopeReadOnly' })

  const { person } = landed(await bo.people.add({ name: 'Dee' }))
  const assignment = { id: 'a', unitId: 'u', roleId: 'r', person: pickedPerson(person.id) }
  await changeScope(bo.scopes, 'sales', () => [{ type: 'assignment.add', assignment }])
  expect(await bo.people.leave(person.id, '2026-01-31')).toMatchObject({ ended: 1 })
  expect((await readScope(bo.scopes, 'sales'))?.model.assignments).toMatchObject([{ until: '2026-01-31' }])
  expect(await bo.people.leave('nobody', '2026-01-31')).toEqual({ refused: 'people.unknown' })
  expect(await bo.people.read(person.id)).toMatchObject({ state: 'left' })
})

const read: Record<string, (repositories: HostedRepositories) => Promise<unknown>> = {
  tree: ({ scopes }) => scopes.tree(),
  scope: ({ scopes }) => scopes.state('a'),
  index: ({ index }) => index.read(),
  'what changed': ({ people }) => people.since('1'),
  person: ({ people }) => people.read('a'),
  'answer to a write': ({ scopes }) => scopes.apply([{ scope: 'a', steps: [stepOf(addDuty('a'))] }]),
}

test.each(Object.entries(read))(
  'a %s that does not read fails, and nothing of it is kept',
  async (_, ask) => {
    for (const body of [
      null,
      'all',
      {
        root: { id: 1 },
        state: { id: 'a', address: '', revision: '1', model: { elements: [null] } },
        scopes: [{}],
      },
    ]) {
      const kept = keptCopy()
      const connection = { origin: '', fetch: async () => Response.json(body) }
      const repositories = hostedRepositories({ connection, kept, elsewhere: () => '' })
      kept.connected(true)
      await expect(ask(repositories)).rejects.toThrow(Unreadable)
      expect([kept.treeHeld(), kept.indexHeld(), kept.holding()]).toEqual([undefined, undefined, ''])
    }
  },
)

test('bytes that are no picture are never handed on as something that a browser would open', async () => {
  const answering = (type: string) => {
    const fetch = async () => new Response('<script>', { headers: { 'content-type': type } })
    return hostedRepositories({ connection: { origin: '', fetch }, elsewhere: () => '' }).images.bytesAt(
      'a',
      'sha256:0',
    )
  }
  expect(await answering('image/png; charset=x')).toMatchObject({ mediaType: 'image/png' })
  expect(await answering('text/html')).toMatchObject({ mediaType: 'application/octet-stream' })
})

type Make<Made> = (repositories: Repositories) => Promise<Made>

/** Somebody makes something while the answers to the first so many requests for it get lost. */
async function madeOver<Made>(make: Make<Made>, lost: number, isSentAgain: boolean) {
  const environment = await hostedServer()
  const { fetch } = signedInPage(environment, 'Ada')
  let left = lost
  const rough: typeof fetch = async (input, init) => {
    const answer = await fetch(input, init)
    if (init?.method !== 'POST' || left === 0) return answer
    left -= 1
    // A browser sends a request again by itself where a connection that it kept open breaks before the answer.
    if (isSentAgain) return fetch(input, init)
    throw new TypeError('Failed to fetch')
  }
  const repositories = hostedRepositories({
    connection: { origin: environment.origin, fetch: rough },
    kept: keptCopy(),
    elsewhere: () => 'elsewhere',
  })
  const made = await make(repositories).catch(() => make(repositories))
  return { made, ...environment.repositoriesFor('Ada') }
}

const LOST = [
  { what: 'the browser sends the request twice', lost: 1, isSentAgain: true },
  { what: 'every request goes out twice', lost: 5, isSentAgain: true },
  { what: 'the answer is lost and the person tries again', lost: 1, isSentAgain: false },
]

test('a change that landed is told so, though its answer was lost', async () => {
  const make = vi.fn<Make<unknown>>(({ scopes }) => changeScope(scopes, '', () => [addDuty('buy')]))
  const { scopes } = await madeOver(make, 1, false)
  expect(make).toHaveBeenCalledOnce()
  expect((await readScope(scopes, ''))?.model.responsibilities).toMatchObject([{ id: 'buy' }])
})

test.each(LOST)('one scope is made where $what', async ({ lost, isSentAgain }) => {
  const metering: Make<unknown> = (into) => createScopeAt(into, { parent: '', name: 'Metering' })
  const { made, scopes } = await madeOver(metering, lost, isSentAgain)
  const { root } = await scopes.tree()
  expect(nodesOf(root).map(({ address }) => address)).toEqual(['', 'metering'])
  expect(made).toMatchObject({ path: 'metering' })
})
