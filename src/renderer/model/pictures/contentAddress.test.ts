import { expect, test } from 'vitest'

import { CONTENT_ADDRESS, contentAddressOf } from './contentAddress.ts'

test('bytes are addressed by their digest', async () => {
  const address = await contentAddressOf(new Uint8Array())
  expect(address).toBe('sha256:e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855')
  expect(address).toMatch(CONTENT_ADDRESS)
})
