/*
 * Connects the socket of a page to the handlers of the application. Each message is unpacked and
 * checked, its handler is looked up by channel, and the result or the error message goes back
 * under the id of the call. A message that is not a well-formed call closes the socket.
 */
import { type Call, packed, unpacked } from './messages.ts'
import type { AppWindow } from './runtime.ts'
import type { PageSocket } from './socket.ts'

export type Handlers = ReadonlyMap<string, (from: AppWindow, ...args: unknown[]) => unknown>

/** Answers the calls of one page until its socket ends, which it does when the page is left. */
export function answerCalls(socket: PageSocket, from: AppWindow, handlers: Handlers): void {
  // Calls are not queued: a slow handler does not hold up later ones, so answers may leave in
  // another order and are matched by id.
  const answer = async ({ id, channel, args }: Call) => {
    try {
      const handler = handlers.get(channel)
      if (!handler) throw new Error(`Nothing answers "${channel}".`)
      const value = await handler(from, ...args)
      // Inside the try on purpose: a value that cannot be packed is answered with an error, and
      // the caller is not left waiting.
      if (id !== undefined) socket.send(packed({ id, value }))
    } catch (error) {
      // Nobody waits for the answer to a notice.
      if (id !== undefined) socket.send(packed({ id, error: messageOf(error) }))
    }
  }
  socket.on('message', (bytes) => {
    const call = readCall(bytes)
    if (call) void answer(call)
    else socket.close()
  })
}

function readCall(bytes: Uint8Array): Call | undefined {
  try {
    const call = unpacked(bytes) as Partial<Call> | null
    // The question mark matters, as a message may unpack to null.
    if (typeof call?.channel !== 'string' || !Array.isArray(call.args)) return undefined
    if (call.id !== undefined && typeof call.id !== 'number') return undefined
    return call as Call
  } catch {
    return undefined
  }
}

function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error)
}
