import { createHash } from 'node:crypto'
import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'

const LARGEST = 64 * 1024 ** 2

const CONTINUED = 0
const TEXT = 1
const CLOSE = 8
const PING = 9
const PONG = 10

/** The server's end of one WebSocket, for texts. */
export interface TextSocket {
  send(text: string): void
  /** Says goodbye first. */
  close(): void
  /** As when a network fails. */
  cut(): void
}

/** Answers the handshake of a browser. What is no text, or too long, ends the socket. */
export function textSocket(
  request: IncomingMessage,
  socket: Duplex,
  { onText, onClosed }: { readonly onText: (text: string) => void; readonly onClosed: () => void },
): TextSocket {
  const key = `${request.headers['sec-websocket-key'] ?? ''}258EAFA5-E914-47DA-95CA-C5AB0DC85B11`
  socket.write(
    'HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n' +
      `Sec-WebSocket-Accept: ${createHash('sha1').update(key).digest('base64')}\r\n\r\n`,
  )
  const write = (kind: number, bytes: Buffer) => {
    if (socket.writable) socket.write(Buffer.concat([headOf(kind, bytes.length), bytes]))
  }
  const close = () => {
    write(CLOSE, Buffer.alloc(0))
    socket.end()
  }

  let held: Buffer = Buffer.alloc(0)
  let message: Buffer[] = []
  const take = ({ kind, isFinal, bytes }: Frame) => {
    if (kind === PING) return write(PONG, bytes)
    if (kind === PONG) return undefined
    if (kind !== TEXT && kind !== CONTINUED) return close()
    message.push(bytes)
    if (!isFinal) return undefined
    const text = Buffer.concat(message).toString()
    message = []
    return onText(text)
  }
  socket.on('data', (bytes: Buffer) => {
    held = Buffer.concat([held, bytes])
    for (let frame = frameIn(held); frame && socket.writable; frame = frameIn(held)) {
      held = held.subarray(frame.end)
      take(frame)
    }
    if (held.length + message.reduce((sum, part) => sum + part.length, 0) > LARGEST) socket.destroy()
  })
  socket.on('error', () => socket.destroy())
  socket.on('close', onClosed)
  return { send: (text) => write(TEXT, Buffer.from(text)), close, cut: () => socket.destroy() }
}

interface Frame {
  readonly kind: number
  readonly isFinal: boolean
  readonly bytes: Buffer
  readonly end: number
}

/** The first frame of what has arrived, once it is there whole. */
function frameIn(held: Buffer): Frame | undefined {
  if (held.length < 2) return undefined
  const [first = 0, second = 0] = held
  const short = second & 0x7f
  const wide = short === 126 ? 2 : short === 127 ? 8 : 0
  const start = 2 + wide + 4
  if (held.length < start) return undefined
  const size = wide === 2 ? held.readUInt16BE(2) : wide === 8 ? Number(held.readBigUInt64BE(2)) : short
  if (held.length < start + size) return undefined

  // Whatever a browser sends is masked by the four bytes before it.
  const mask = held.subarray(start - 4, start)
  const plain = held.subarray(start, start + size).map((byte, at) => byte ^ (mask[at & 3] ?? 0))
  return { kind: first & 0x0f, isFinal: (first & 0x80) !== 0, bytes: Buffer.from(plain), end: start + size }
}

function headOf(kind: number, size: number): Buffer {
  const head = Buffer.alloc(size < 126 ? 2 : size < 65_536 ? 4 : 10)
  head[0] = 0x80 | kind
  head[1] = size < 126 ? size : size < 65_536 ? 126 : 127
  if (head.length === 4) head.writeUInt16BE(size, 2)
  if (head.length === 10) head.writeBigUInt64BE(BigInt(size), 2)
  return head
}
