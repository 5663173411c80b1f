import { createServer, request as ask } from 'node:http'
import { type AddressInfo, connect } from 'node:net'
import { join } from 'node:path'

import { expect, onTestFinished, test, vi } from 'vitest'

import { PARTITION } from '#main/hosted/hostedOrigin.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'

import { connectToEngine } from '../drivers/browser.ts'
import { hostedServer } from '../drivers/hostedServer.ts'
import { newLandscape } from '../drivers/newLandscape.ts'
import { openDesktop } from '../drivers/openDesktop.ts'
import { temporaryFolder } from '../drivers/temporaryFolder.ts'

/** A proxy that leads every name to one server. */
async function proxyTo(origin: string): Promise<string> {
  const proxy = createServer((request, response) => {
    const { pathname, search } = new URL(request.url!)
    const { method, headers } = request
    const asked = ask(origin, { path: pathname + search, method, headers }, (answer) => {
      response.writeHead(answer.statusCode!, answer.headers)
      answer.pipe(response)
    })
    asked.on('error', () => response.destroy())
    request.pipe(asked)
  })
  proxy.on('connect', (_, near) => {
    const far = connect(Number(new URL(origin).port), '127.0.0.1')
    near.write('HTTP/1.1 200 OK\r\n\r\n')
    near.pipe(far).pipe(near)
    near.on('error', () => far.destroy())
    far.on('error', () => near.destroy())
  })
  await new Promise<void>((ready) => proxy.listen(0, '127.0.0.1', ready))
  onTestFinished(() => void proxy.close())
  return `http://127.0.0.1:${(proxy.address() as AddressInfo).port}`
}

test('somebody behind a proxy works with others on a server beyond it', async () => {
  const server = await hostedServer({ name: 'work.example' })
  const { scopes } = server.repositoriesFor('Bo')
  await ensureScope(scopes, 'sales', { name: 'Sales' })
  vi.stubEnv('http_proxy', await proxyTo(server.origin))
  // Whoever drives the engine from here would go there too.
  vi.stubEnv('no_proxy', '127.0.0.1')
  onTestFinished(() => void vi.unstubAllEnvs())

  const userData = await temporaryFolder()
  const { page } = await openDesktop(userData)
  await page.getByRole('button', { name: 'Connect to a server' }).click()
  await page.getByLabel('Address').fill('http://work.example')
  await page.keyboard.press('Enter')
  const signIn = await vi.waitFor(async () => {
    const engine = await connectToEngine(userData, join('partitions', encodeURIComponent(PARTITION)))
    return engine.contexts()[0]!.pages()[0]!.getByRole('button', { name: /^Ada / })
  })
  await signIn.click()

  await page.getByRole('treeitem', { name: 'Sales' }).click()
  await newLandscape(page)
  await page.getByRole('button', { name: 'Add an element' }).click()
  await page.keyboard.type('Billing')
  await page.keyboard.press('Enter')
  const written = async () => (await readScope(scopes, 'sales'))?.model.elements[0]
  await expect.poll(written).toMatchObject({ name: 'Billing' })

  const { id } = (await written())!
  await changeScope(scopes, 'sales', () => [{ type: 'element.update', id, patch: { name: 'Invoicing' } }])
  await page.locator('.react-flow__node').filter({ hasText: 'Invoicing' }).waitFor()
})
