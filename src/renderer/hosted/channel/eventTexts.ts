/** What a server's events say, as each of them has arrived whole. */
export async function* eventTexts(body: ReadableStream<Uint8Array>): AsyncGenerator<string> {
  const reader = body.getReader()
  const decoder = new TextDecoder()
  let held = ''
  for (let part = await reader.read(); !part.done; part = await reader.read()) {
    // With `stream: true` the decoder keeps the bytes of a half-received character for the next
    // part.
    const events = (held + decoder.decode(part.value, { stream: true })).split('\n\n')
    // The last piece has no blank line after it yet; it waits, and is dropped if the body ends.
    held = events.pop() ?? ''
    yield* events.map(textOf)
  }
}

const textOf = (event: string) =>
  event
    .split('\n')
    .filter((line) => line.startsWith('data:'))
    .map((line) => line.slice('data:'.length).replace(/^ /, ''))
    .join('\n')
