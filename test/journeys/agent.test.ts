import { Client } from '@modelcontextprotocol/sdk/client/index.js'
import { StreamableHTTPClientTransport } from '@modelcontextprotocol/sdk/client/streamableHttp.js'
import { expect, onTestFinished, test, vi } from 'vitest'

import { newLandscape } from '../drivers/newLandscape.ts'
import { openDesktop } from '../drivers/openDesktop.ts'
import { temporaryFolder } from '../drivers/temporaryFolder.ts'

test('an agent is given the line of the dialog, and works on the open scope until the person stops it', async () => {
  const { window, page } = await openDesktop()
  vi.spyOn(window, 'chooseFolder').mockResolvedValue(await temporaryFolder())
  await page.getByRole('button', { name: 'Choose a folder' }).click()
  await page.getByRole('textbox').fill('Acme')
  await page.keyboard.press('Enter')
  await page.getByRole('heading', { level: 1, name: 'Acme' }).waitFor()

  await newLandscape(page)
  await page.getByRole('button', { name: 'Add an element' }).waitFor()

  await page.getByRole('button', { name: 'Agent', exact: true }).click()
  await page.getByRole('switch').click()
  await page.getByRole('tab', { name: 'Other' }).click()
  const [endpoint, header] = (await page.getByRole('tabpanel').innerText()).split('\n')
  const [, authorization] = header!.split(': ')

  const client = new Client({ name: 'Scribe', version: '1' })
  onTestFinished(() => client.close())
  const transport = new StreamableHTTPClientTransport(new URL(endpoint!), {
    requestInit: { headers: { authorization: authorization! } },
  })
  await client.connect(transport as Parameters<typeof client.connect>[0])
  await page.getByText('Scribe is connected').waitFor()
  await page.keyboard.press('Escape')

  const call = async (name: string, args: object = {}) => {
    const answer = await client.callTool({ name, arguments: { ...args } })
    const [{ text }] = answer.content as [{ text: string }]
    return answer.isError ? text : (JSON.parse(text) as Record<string, unknown>)
  }
  expect((await client.listTools()).tools.map(({ name }) => name)).toContain('element.add')
  await call('element.add', { name: 'Billing' })
  const card = page.locator('.react-flow__node')
  await card.filter({ hasText: 'Billing' }).waitFor()
  expect(await call('elements.list')).toMatchObject({ elements: [{ name: 'Billing' }] })

  const script = `
    const { elements: [{ id }] } = await bk.elements.list()
    await bk.elements.update({ id, name: 'Invoices' })
    return (await bk.elements.list()).elements.length`
  const tried = await call('simulate', { script })
  expect(tried).toMatchObject({ result: 1, scopes: [{ counts: { changed: 1 } }] })
  await card.filter({ hasText: 'Billing' }).waitFor()
  await call('run', { token: (tried as { token: string }).token })
  await card.filter({ hasText: 'Invoices' }).waitFor()
  window.send('commands:command', { type: 'undo' })
  await card.filter({ hasText: 'Billing' }).waitFor()

  expect(await call('diagram.tidy')).toMatchObject({ drawn: { elements: 1 }, overlaps: { total: 0 } })
  const { content } = await client.callTool({ name: 'diagram.render', arguments: { maxPixels: 100_000 } })
  expect(content).toMatchObject([{ type: 'image', data: expect.stringMatching(/^iVBOR/) }, { type: 'text' }])
  await call('undo')

  window.send('commands:command', { type: 'undo' })
  await card.waitFor({ state: 'detached' })
  expect(await call('elements.list')).toMatchObject({ elements: [] })

  expect(await call('app.open', { scope: '', page: 'home' })).toMatchObject({ arrived: true })
  await page.getByRole('heading', { level: 1, name: 'Acme' }).waitFor()
  await page.getByRole('button', { name: 'Stop it' }).click()
  expect(await call('app.open', { scope: '', page: 'board' })).toContain('agent.stopped')
})
