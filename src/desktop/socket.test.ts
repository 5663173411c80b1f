import { Duplex } from 'node:stream'

import { expect, test } from 'vitest'

import { PageSocket } from './socket.ts'

/** What a browser sends: the mask lies before the bytes that it hides. */
function frame(kind: number, text: string, { final = true, masked = true } = {}): Buffer {
  const bytes = Buffer.from(text)
  const head = bytes.length < 126 ? [bytes.length] : [126, bytes.length >> 8, bytes.length & 0xff]
  head[0] = (head[0] ?? 0) | (masked ? 0x80 : 0)
  const mask = masked ? [1, 2, 3, 4] : []
  const hidden = bytes.map((byte, at) => byte ^ (mask[at & 3] ?? 0))
  return Buffer.concat([Buffer.from([(final ? 0x80 : 0) | kind, ...head, ...mask]), hidden])
}

function opened(largest = 1000) {
  const written: Buffer[] = []
  const wire = new Duplex({
    read() {},
    write(bytes: Buffer, _, done) {
      written.push(bytes)
      done()
    },
  })
  const heard: string[] = []
  const socket = new PageSocket(wire, largest)
  socket.on('message', (message) => heard.push(message.toString()))
  return {
    heard,
    written: () => Buffer.concat(written),
    async push(bytes: Buffer) {
      wire.push(bytes)
      await new Promise(setImmediate)
    },
  }
}

const long = 'long '.repeat(100)

test('messages arrive whole, however they are cut', async () => {
  const { heard, push, written } = opened()
  const all = Buffer.concat([
    frame(2, 'one'),
    frame(2, 'tw', { final: false }),
    frame(9, 'still there?'),
    frame(0, 'o'),
    frame(2, long),
    frame(2, ''),
  ])
  for (let at = 0; at < all.length; at += 7) await push(all.subarray(at, at + 7))
  expect(heard).toEqual(['one', 'two', long, ''])
  expect(written()).toEqual(Buffer.from('\x8a\x0cstill there?', 'latin1'))
})

test.each([
  { what: 'an unmasked frame', bytes: frame(2, 'a', { masked: false }), code: 1002 },
  { what: 'a piece that continues nothing', bytes: frame(0, 'a'), code: 1002 },
  { what: 'a text', bytes: frame(1, 'a'), code: 1003 },
  { what: 'more than may be', bytes: frame(2, long), code: 1009 },
  {
    what: 'more than may be in pieces',
    bytes: Buffer.concat([frame(2, 'abcdef', { final: false }), frame(0, 'abcdef')]),
    code: 1009,
  },
])('$what ends the socket with $code', async ({ bytes, code }) => {
  const { heard, push, written } = opened(10)
  await push(Buffer.concat([bytes, frame(2, 'after')]))
  expect(heard).toEqual([])
  expect(written()).toEqual(Buffer.from([0x88, 2, code >> 8, code & 0xff]))
})
