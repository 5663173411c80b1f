import { expect, test } from 'vitest'

import { base64Of, bytesFromBase64 } from './base64.ts'

test.each([[[]], [[0]], [[255, 0]], [[1, 2, 3]], [[0, 16, 131, 16, 81, 135, 32]]])(
  'the bytes %j come back from their text, which every browser reads',
  (given) => {
    const bytes = Uint8Array.from(given)
    const text = base64Of(bytes)
    expect(text).toBe(btoa(String.fromCharCode(...given)))
    expect(bytesFromBase64(text)).toEqual(bytes)
  },
)
