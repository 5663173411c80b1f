import { createHash, generateKeyPairSync, sign } from 'node:crypto'
import { once } from 'node:events'
import { readFile, stat, writeFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'

import { expect, onTestFinished, test } from 'vitest'

import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { feedInstaller } from './installer.ts'

const { publicKey, privateKey } = generateKeyPairSync('ed25519')
const feed = {
  url: 'https://example.com/feed',
  page: 'https://example.com',
  key: publicKey.export({ type: 'spki', format: 'pem' }).toString(),
}

/** A feed on this machine that announces one build, and a copy that runs from a file. */
async function published(changes: { build?: string; signed?: string } = {}) {
  const build = 'the next build'
  const sha512 = createHash('sha512').update(build).digest('hex')
  const files = [{ name: 'App.AppImage', url: 'https://example.com/App', size: build.length, sha512 }]
  const text = JSON.stringify({ version: '2.0.0', files })
  const signature = sign(null, Buffer.from(changes.signed ?? text), privateKey).toString('base64')
  const ask = await served({
    '/feed/stable.json': text,
    '/feed/stable.json.sig': signature,
    '/App': changes.build ?? build,
  })

  const folder = await temporaryFolder({ 'App.AppImage': 'this build' })
  const userData = await temporaryFolder()
  const appImage = join(folder, 'App.AppImage')
  const machine = { platform: 'linux', arch: 'x64' }
  return { appImage, userData, installer: feedInstaller(feed, { userData, machine, ask, appImage }) }
}

/** Serves these answers on loopback, and answers a way to ask there for what has a secure address. */
async function served(answers: Readonly<Record<string, string>>): Promise<typeof fetch> {
  const server = createServer(({ url = '' }, response) => {
    const answer = answers[url]
    response.writeHead(answer === undefined ? 404 : 200).end(answer)
  })
  server.listen(0, '127.0.0.1')
  await once(server, 'listening')
  onTestFinished(() => {
    server.closeAllConnections()
    server.close()
  })
  const { port } = server.address() as AddressInfo
  return (address: unknown, options) =>
    fetch(String(address).replace('https://example.com', `http://127.0.0.1:${port}`), options)
}

test('an announced build takes the place of the running one, as a program', async () => {
  const { appImage, installer } = await published()
  await expect(installer.check('stable')).resolves.toBe('2.0.0')
  await expect(installer.download('1.0.0')).rejects.toThrow('no build')
  await installer.download('2.0.0')
  await expect(readFile(appImage, 'utf8')).resolves.toBe('this build')

  await installer.install(false)
  await expect(readFile(appImage, 'utf8')).resolves.toBe('the next build')
  expect((await stat(appImage)).mode & 0o777).toBe(0o755)
})

test('what the publisher has not signed is not believed', async () => {
  const { installer } = await published({ signed: 'something else' })
  await expect(installer.check('stable')).rejects.toThrow('not signed')
  await expect(installer.download('2.0.0')).rejects.toThrow('no build')
})

test('a channel that the feed does not have announces nothing', async () => {
  const { installer } = await published()
  await expect(installer.check('beta')).rejects.toThrow('beta.json answered 404')
})

test.each([
  { what: 'another', build: 'the evil build', says: 'not the announced one' },
  { what: 'a longer', build: 'the next build, and more', says: 'more than it should' },
])('$what build than the announced one is not kept', async ({ build, says }) => {
  const { userData, installer } = await published({ build })
  await installer.check('stable')
  await expect(installer.download('2.0.0')).rejects.toThrow(says)
  await expect(filesIn(userData)).resolves.toEqual({})
})

test('a build that was changed while it waited is not installed', async () => {
  const { appImage, userData, installer } = await published()
  await installer.check('stable')
  await installer.download('2.0.0')
  const [waiting] = Object.keys(await filesIn(userData))
  await writeFile(join(userData, waiting!), 'the evil build')

  await expect(installer.install(false)).rejects.toThrow('not the announced one')
  await expect(readFile(appImage, 'utf8')).resolves.toBe('this build')
})
