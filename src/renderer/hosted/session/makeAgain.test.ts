import { expect, test } from 'vitest'

import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { type HostedPage, openHostedPage } from '#test/drivers/hostedPage.ts'
import { salesServer } from '#test/drivers/hostedServer.ts'

import type { Door } from '../channel/door.ts'

const create = (id: string): Command => ({
  type: 'element.create',
  element: { id, kind: 'application', name: 'New', lifecycle: 'live' },
})
const named = ({ session }: HostedPage) =>
  [...session.indexed().elements.values()].map(({ name }) => name).toSorted()

test('of several new records with the ids of others all stand, each with the name that it was given', async () => {
  const { environment } = await salesServer()
  let waiting: (() => void)[] | undefined = []
  const through = (door: Door): Door => ({
    open(hearer) {
      const conversation = door.open(hearer)
      const send: typeof conversation.send = (frame) => {
        const pass = () => conversation.send(frame)
        if (waiting) waiting.push(pass)
        else pass()
      }
      return { ...conversation, send }
    },
  })
  const bo = await openHostedPage(environment, 'Bo')
  const ada = await openHostedPage(environment, 'Ada', { through })
  for (const [page, who] of [
    [ada, 'Ada'],
    [bo, 'Bo'],
  ] as const) {
    for (const id of ['new', 'new-2', 'new-3']) {
      page.session.dispatch(create(id))
      page.session.dispatch({ type: 'element.update', id, patch: { name: `${who} ${id}` } })
    }
  }
  await expect.poll(() => bo.work.pending()).toEqual([])
  const held = waiting
  waiting = undefined
  for (const pass of held) pass()
  await expect.poll(() => ada.work.pending()).toEqual([])
  const all = ['Ada', 'Bo'].flatMap((who) => ['new', 'new-2', 'new-3'].map((id) => `${who} ${id}`))
  await expect.poll(() => named(bo)).toEqual(all.toSorted())
  expect(ada.work.unresolved()).toEqual([])
})

const update = (id: string, patch: object): Command => ({ type: 'element.update', id, patch })

test.each([
  { what: 'went out alone', second: create('new-2') },
  {
    what: 'goes on about the first',
    second: transaction([create('new-2'), update('new', { vendor: 'Ours' })]),
  },
])(
  'a question names a record of ours by the id that it was given, where its step $what',
  async ({ second }) => {
    const { environment } = await salesServer()
    const { scopes } = environment.repositoriesFor('Ada')
    const says = (description: string) => update('crm', { description })
    await changeScope(scopes, 'sales', () => [create('crm'), says('Keeps\nand\nfinds')])
    const bo = await openHostedPage(environment, 'Bo')
    await environment.stop()
    bo.session.dispatch(transaction([create('new'), says('Holds\nand\nfinds')]))
    bo.session.dispatch(second)
    bo.session.dispatch(transaction([update('new-2', { name: 'Ours' }), says('Holds\nand\nsells')]))
    for (const command of [create('new'), create('new-2'), says('Keeps\nand\nbuys')]) {
      await changeScope(scopes, 'sales', () => [command])
    }
    await environment.start()
    bo.backNow()
    await expect.poll(() => bo.work.pending()).toEqual([])
    expect(bo.work.unresolved()).toMatchObject([
      { command: { commands: [{ id: 'new-2-2' }, { id: 'crm' }] } },
    ])
  },
)
