import { expect, test } from 'vitest'

import type { Command } from '#renderer/model/commands/command.ts'
import { type OpenScope, openScope } from '#test/drivers/scopeDriver.tsx'

const observe = (id: string): Command => ({
  type: 'observation.add',
  observation: { id, number: 1, title: id, date: '2026-01-01', body: '', history: [] },
})
const numbers = async (scope: OpenScope) =>
  (await scope.stored()).model.observations?.map(({ id, number }) => `${id} ${number}`).toSorted()

test('what two people wrote at once gets two numbers, also where one leaves with the question open', async () => {
  const scope = await openScope({ writeAfterMs: 10_000 })
  scope.dispatch(observe('mine'))
  await scope.elsewhere(observe('theirs'))
  expect(scope.document.status).toBe('conflict')
  await scope.leave()
  await expect.poll(() => numbers(scope)).toEqual(['mine 2', 'theirs 1'])
})

const application = (id: string) => ({ id, kind: 'application', name: id, lifecycle: 'live' }) as const
const rename = (id: string, name: string): Command => ({ type: 'element.update', id, patch: { name } })

test('a slip that was taken back writes over nobody when the next page puts back what was not written', async () => {
  const scope = await openScope({ model: { elements: [application('crm'), application('mail')] } })
  scope.dispatch(rename('mail', 'Post'))
  await scope.written()
  const write = scope.holdNext('apply')
  scope.dispatch(rename('crm', 'Slip'))
  scope.undo()
  await write.reached
  await scope.elsewhere(rename('crm', 'Theirs'))

  const next = await scope.nextPage()
  expect(next.session.model.elements.map(({ name }) => name)).toEqual(['Theirs', 'Post'])
})
