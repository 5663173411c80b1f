import { expect, test, vi } from 'vitest'

import { progressClient } from '#renderer/hosted/learning/progress/progressClient.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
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
  expect(await bo.move({ move: 'done', path: 'elements', step: 1 })).toBe(false)
  await bo.move({ move: 'skip', path: 'elements', step: 2 })

  await changeScope(environment.repositoriesFor('Bo').scopes, 'sales', () => [adding])
  await vi.waitFor(async () => {
    await bo.ask()
    const path = bo.now()?.paths.find((each) => each.path === 'elements')
    expect(path).toMatchObject({ done: [0, 1, 2, 3], skipped: [2], state: 'open' })
    expect(path?.subjects?.get('element')).toEqual({ scope: 'sales', id: 'crm' })
  })
  expect(bo.now()?.badges.map(({ badge }) => badge)).toEqual(['firstElement'])
})
