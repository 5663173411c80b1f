import { expect, onTestFinished, test } from 'vitest'

import { type JsonRecord, recordIn } from '#shared/files/jsonRecord.ts'

import { agentOverHttp } from '../drivers/agentOverHttp.ts'
import { EVERY_CALL } from '../drivers/everyCall.ts'

/** What tells that nobody was there to answer. A "no" to what is asked may come with the days that pass. */
const UNANSWERED = /^agent\.(busy|failed|noAnswer|noProject|noScreen|scopeNotOpen|unknownTool|windowHidden)/

test('every tool is answered by the running application', async () => {
  const client = await agentOverHttp(onTestFinished)
  const call = async (name: string, args: object) => {
    const { content } = await client.callTool({ name, arguments: { ...args } })
    const text = (content as { text?: string }[]).find((block) => block.text)?.text ?? ''
    expect({ name, text }).not.toMatchObject({ text: expect.stringMatching(UNANSWERED) })
    return recordIn(text) ?? {}
  }

  for (const [scope, calls] of EVERY_CALL) {
    const { open } = await call('app.open', { scope })
    const { view } = open as { view: { id: string } }
    let made: JsonRecord = {}
    for (const [tool, args] of Object.entries(calls)) {
      made = await call(tool, typeof args === 'function' ? args(made) : args)
      // What comes after works on the board.
      if (tool === 'diagram.create') await call('app.open', { id: view.id })
    }
  }
})

test('the app stays where an agent was told that it is, and has there what the agent wrote elsewhere', async () => {
  const client = await agentOverHttp(onTestFinished)
  const call = async (name: string, args: object = {}) => {
    const { content } = await client.callTool({ name, arguments: { ...args } })
    return recordIn((content as [{ text: string }])[0].text)
  }
  await call('app.open', { scope: 'customers/metering', id: 'metering-2035' })
  // Several boards draw the one, none of them up; none draws the other, which the organisation defines.
  for (const id of ['vw-billing', 'vw-collect-readings']) {
    const { open } = (await call('app.open', { id })) as { open: { view: { id: string } } }
    const added = await call('element.add', { name: `Beside ${id}` })
    expect(await call('elements.list', { diagramId: open.view.id })).toMatchObject({
      elements: expect.arrayContaining([expect.objectContaining({ id: added?.id })]),
    })
    expect(await call('app.current')).toMatchObject({ open })
  }

  await call('app.open', { scope: '', page: 'decisions' })
  const added = await call('element.add', { name: 'Flood warning', kind: 'function' })
  await call('app.open', { scope: 'customers/metering' })
  expect(await call('function.claim', { id: added?.id })).toMatchObject({ claimedFrom: '' })
})

test('a script that keeps one step busy for ever is ended, and the application goes on', async () => {
  const client = await agentOverHttp(onTestFinished)
  const query = async (script: string) => {
    const { content } = await client.callTool({ name: 'query', arguments: { script } })
    return (content as { text?: string }[])[0]?.text
  }
  expect(await query('return [].indexOf.call({ length: 2 ** 53 - 1 }, 1)')).toContain('(limit: cpu)')
  expect(await query('return (await bk.scopes.list()).total > 0')).toContain('"result":true')
})
