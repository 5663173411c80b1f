import { expect, test, vi } from 'vitest'

import { DesktopDocumentGateway } from '#renderer/host/documentGateway.ts'
import type { PasswordAnswer } from '#renderer/kit/prompts/PasswordDialog.tsx'
import { isSealed, sealBytes, unsealBytes } from '#renderer/storage/workingFile/sealBytes.ts'

import { saveWorkingFile } from './saveWorkingFile.ts'
import { sealedWorkingFile } from './sealedWorkingFile.ts'
import { unsealedBytes } from './unsealedBytes.ts'

const bytesOf = (text: string) => new TextEncoder().encode(text)
const seal = (plain: Uint8Array, password: string) => sealBytes(plain, password, { iterations: 1 })
const interchange = {
  isSealed: async (bytes: Uint8Array) => isSealed(bytes),
  unsealBytes: vi.fn(unsealBytes),
}
const answering = (...answers: (PasswordAnswer | undefined)[]) => vi.fn(async () => answers.shift())

test.each([
  { choice: 'with', withoutNames: false, holds: 'named' },
  { choice: 'without', withoutNames: true, holds: 'nameless' },
])('a copy $choice names is sealed with the password that was chosen', async ({ withoutNames, holds }) => {
  const sealed = await sealedWorkingFile({
    carry: async ({ withoutNames: bare } = {}) => ({
      name: 'acme.tolmar',
      bytes: bytesOf(bare ? 'nameless' : 'named'),
      mediaType: 'application/zip',
      without: [],
    }),
    askPassword: answering({ password: 'p', withoutNames }),
    sealBytes: seal,
    underWay: (_, work) => work(),
    saying: 'Saving',
  })
  const doc = sealed!.doc as { readonly name: string; readonly bytes: Uint8Array }
  expect(doc.name).toBe('acme.tolmar')
  await expect(unsealBytes(doc.bytes, 'p')).resolves.toEqual(bytesOf(holds))
})

test('the work is read once, after the password was chosen', async () => {
  const carry = vi.fn()
  const given = { carry, sealBytes: seal, underWay: vi.fn(), saying: '' }
  await expect(sealedWorkingFile({ ...given, askPassword: answering(undefined) })).resolves.toBeUndefined()
  expect(carry).not.toHaveBeenCalled()
})

test('nobody is asked for a password where no copy can be made', async () => {
  const [askPassword, notify] = [vi.fn(), vi.fn()]
  const given = { askPassword, notify, copyRefused: () => 'Sign in first' }
  await saveWorkingFile(given as unknown as Parameters<typeof saveWorkingFile>[0])
  expect(askPassword).not.toHaveBeenCalled()
  expect(notify).toHaveBeenCalledWith('Sign in first', 'warning')
})

test.each([
  { without: [], key: 'shell.savedWorkingFile' },
  { without: ['a.png'], key: 'shell.savedWithout' },
])('a copy is told by the name that the person gave it: $key', async ({ without, key }) => {
  const notify = vi.fn()
  await saveWorkingFile({
    carry: async () => ({ name: 'acme.tolmar', bytes: bytesOf('PK'), mediaType: 'application/zip', without }),
    askPassword: answering({ password: 'p', withoutNames: false }),
    documents: new DesktopDocumentGateway({ saveDocument: async () => 'may.tolmar' }),
    interchange: { sealBytes: seal },
    underWay: (_: string, work: () => unknown) => work(),
    notify,
    s: (said: string, { name }: { name?: string } = {}) => `${said} ${name}`,
  } as unknown as Parameters<typeof saveWorkingFile>[0])
  expect(notify).toHaveBeenCalledExactlyOnceWith(`${key} may.tolmar`, expect.any(String))
})

test('the password is asked for until it fits or the person gives up', async () => {
  const file = { interchange, wrong: 'Wrong', file: 'acme.tolmar' }
  const [plain, typed] = [bytesOf('PK'), { password: 'p', withoutNames: false }]
  const sealed = await seal(plain, 'p')

  const right = answering({ ...typed, password: 'q' }, typed)
  await expect(unsealedBytes(sealed, { ...file, askPassword: right })).resolves.toEqual(plain)
  expect(right.mock.calls).toEqual([
    ['enter', undefined, 'acme.tolmar'],
    ['enter', 'Wrong', 'acme.tolmar'],
  ])

  const given = answering({ ...typed, password: 'q' }, undefined)
  await expect(unsealedBytes(sealed, { ...file, askPassword: given })).resolves.toBeUndefined()

  const unasked = answering()
  await expect(unsealedBytes(plain, { ...file, askPassword: unasked })).resolves.toBe(plain)
  expect(unasked).not.toHaveBeenCalled()
})
