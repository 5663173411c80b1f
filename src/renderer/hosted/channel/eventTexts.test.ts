/*
 * Feeds a UTF-8 event stream to `eventTexts` one byte at a time, so characters, lines and events
 * all get cut, and compares the texts that come out.
 */
import { expect, test } from 'vitest'

import { eventTexts } from './eventTexts.ts'

test('an event is told once it is whole, wherever the network cuts it', async () => {
  const bytes = new TextEncoder().encode(': hello\n\ndata: {"name":\ndata: "Zoë"}\n\ndata:2\n\ndata: half')
  const parts = new ReadableStream<Uint8Array>({
    start(stream) {
      for (const byte of bytes) stream.enqueue(Uint8Array.of(byte))
      stream.close()
    },
  })
  const texts: string[] = []
  for await (const text of eventTexts(parts)) texts.push(text)
  expect(texts).toEqual(['', '{"name":\n"Zoë"}', '2'])
})
