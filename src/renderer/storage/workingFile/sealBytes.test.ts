import { expect, test, vi } from 'vitest'

import { isSealed, sealBytes, unsealBytes } from './sealBytes.ts'

const PLAIN = new TextEncoder().encode('PK what the file holds')
const seal = () => sealBytes(PLAIN, 'pässword', { iterations: 1000 })

test('only the password opens sealed bytes, and no two seals are alike', async () => {
  const [one, other] = [await seal(), await seal()]
  expect(one).not.toEqual(other)
  expect([isSealed(one), isSealed(PLAIN), isSealed(new Uint8Array())]).toEqual([true, false, false])
  await expect(unsealBytes(one, 'pässword')).resolves.toEqual(PLAIN)
  await expect(unsealBytes(other, 'pässword')).resolves.toEqual(PLAIN)
  await expect(unsealBytes(one, 'password')).resolves.toBeUndefined()
})

test('no byte can be changed or cut off without the opening failing', async () => {
  const sealed = await seal()
  for (let at = 0; at < sealed.length; at += 1) {
    // A higher first byte of the count would only make the test wait.
    const changed = sealed.with(at, sealed[at]! ^ (at === 8 ? 0x02 : 0x81))
    expect(await unsealBytes(changed, 'pässword'), `byte ${at}`).toBeUndefined()
  }
  for (const length of [6, 7, 20, 39, 40, sealed.length - 1]) {
    expect(await unsealBytes(sealed.slice(0, length), 'pässword'), `${length} bytes`).toBeUndefined()
  }
})

test.each([0, 10_000_001, 0xffffffff])('no key is derived with %d iterations', async (iterations) => {
  const sealed = await seal()
  new DataView(sealed.buffer).setUint32(7, iterations)
  const derive = vi.spyOn(crypto.subtle, 'deriveKey')
  await expect(unsealBytes(sealed, 'pässword')).resolves.toBeUndefined()
  expect(derive).not.toHaveBeenCalled()
})
