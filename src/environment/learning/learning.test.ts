/*
 * Tests learning progress and practice scopes against a running development server. The first test
 * walks Bo along a path with the progress client, while the scope itself is changed through the
 * repositories, past the network. The second compares what Bo and Ada can see of Bo's practice
 * scope, in the repositories and over HTTP.
 */
import { expect, test, vi } from 'vitest'

import { progressClient } from '#renderer/hosted/learning/progress/progressClient.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { nodesOf } from '#renderer/model/repositories/readScopes.ts'
import { salesServer, signedInPage } from '#test/drivers/hostedServer.ts'

const application = { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' }
const adding = { type: 'element.create', element: application }

test('what somebody makes is judged by the step that they stand on', async () => {
  const { environment } = await salesServer()
  const { fetch } = signedInPage(environment, 'Bo')
  const bo = progressClient({ origin: environment.origin, fetch, subject: () => 'bo', report: () => {} })
  await bo.ask()
  expect(bo.now()).toMatchObject({ offer: 'wayfinding', badges: [] })

  expect(await bo.move({ move: 'start', path: 'elements' })).toBe(true)
  for (const step of [0, 1]) await bo.move({ move: 'done', path: 'elements', step })
  // Step 1 is done already, and a step can be done only once, so this move is refused.
  expect(await bo.move({ move: 'done', path: 'elements', step: 1 })).toBe(false)
  await bo.move({ move: 'skip', path: 'elements', step: 2 })

  // Both elements arrive in one step of the scope. The first that fits is credited, so `crm`
  // becomes the subject and `erp` is passed over.
  const two = [adding, { ...adding, element: { ...application, id: 'erp' } }]
  await changeScope(environment.repositoriesFor('Bo').scopes, 'sales', () => [transaction(two)])
  const walked = () => bo.now()?.paths.find(({ path }) => path === 'elements')
  // The change does not come through the client, so it has to ask again until the server has
  // judged it.
  await vi.waitFor(async () => {
    await bo.ask()
    // Steps 0 and 1 were reported, 2 was skipped and 3 came from the new element. A skipped step
    // is listed as done too, so the path moves on.
    expect(walked()).toMatchObject({ done: [0, 1, 2, 3], skipped: [2], state: 'open' })
    expect(walked()?.subjects?.get('element')).toEqual({ scope: 'sales', id: 'crm' })
  })
  // Two new elements earn the badge for a first one only once, and a skipped step rules out the
  // badge of the path.
  expect(bo.now()?.badges.map(({ badge }) => badge)).toEqual(['firstElement'])

  // No later step leads to what is gone.
  const removal = { type: 'element.delete', id: 'crm' }
  await changeScope(environment.repositoriesFor('Bo').scopes, 'sales', () => [removal])
  await bo.ask()
  expect(walked()?.subjects?.has('element')).toBe(false)
})

test('where somebody practises, nobody else looks', async () => {
  const { environment } = await salesServer()
  const { fetch } = signedInPage(environment, 'Bo')
  const bo = progressClient({ origin: environment.origin, fetch, subject: () => 'bo', report: () => {} })
  await bo.move({ move: 'start', path: 'elements' })
  const seenBy = async (name: string) => {
    const { index, scopes } = environment.repositoriesFor(name)
    const listed = nodesOf((await scopes.tree()).root).map(({ address }) => address)
    // One list comes from the tree and one from the index; sorting keeps their order out of the
    // comparison.
    return [listed, (await index.read()).scopes.map(({ address }) => address)].map((each) => each.toSorted())
  }
  expect(await seenBy('Bo')).toEqual([
    ['', 'practice--bo', 'sales'],
    ['', 'practice--bo', 'sales'],
  ])
  expect(await seenBy('Ada')).toEqual([
    ['', 'sales'],
    ['', 'sales'],
  ])

  const { root } = await environment.repositoriesFor('Bo').scopes.tree()
  // The id is looked up as Bo, because the scope is missing from Ada's tree.
  const { id } = root.children.find(({ address }) => address === 'practice--bo')!
  const historyFor = async (name: string) => {
    const { history } = environment.repositoriesFor(name)
    return [...(await history.record({})), ...(await history.entries({ scopes: [id] })).entries]
  }
  expect(await historyFor('Ada')).not.toContainEqual(expect.objectContaining({ scope: id }))
  // Bo does find entries, which shows that Ada's result is not due to an empty history.
  expect(await historyFor('Bo')).toContainEqual(expect.objectContaining({ scope: id }))
  const ada = signedInPage(environment, 'Ada')
  for (const route of [`/api/scope/${id}/images`, `/api/settings?of=scope&scope=${id}`]) {
    // Even with the right id, Ada is told that there is no such thing, not that it is forbidden.
    expect((await ada.fetch(environment.origin + route)).status).toBe(404)
  }
  const step = { stepId: 's', at: 1, command: adding }
  const written = await environment.repositoriesFor('Ada').scopes.apply([{ scope: id, steps: [step] }])
  expect(written).toEqual({ refused: 'shell.scopeReadOnly' })
})
