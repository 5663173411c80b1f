import { createHash } from 'node:crypto'
import { EventEmitter } from 'node:events'
import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'

/** A person's own files pass in one message; more than this is a fault of the page. */
const LARGEST = 1024 ** 3
const CONTROL_LARGEST = 125

const CONTINUED = 0
const BINARY = 2
const CLOSE = 8
const PING = 9
const PONG = 10

const BROKEN = 1002
const UNREADABLE = 1003
const TOO_LARGE = 1009

interface Frame {
  readonly final: boolean
  readonly kind: number
  readonly size: number
  readonly mask: Buffer
}

/** The host's end of one WebSocket. Binary messages only, without extensions. */
export class PageSocket extends EventEmitter<{ message: [Buffer]; close: [] }> {
  readonly #socket: Duplex
  readonly #largest: number
  #parts: Buffer[] = []
  #held = 0
  #frame: Frame | undefined
  #message: Buffer[] | undefined
  #isClosing = false

  constructor(socket: Duplex, largest = LARGEST) {
    super()
    this.#socket = socket
    this.#largest = largest
    socket.on('data', (bytes: Buffer) => this.#read(bytes))
    socket.on('error', () => socket.destroy())
    socket.on('end', () => socket.end())
    socket.on('close', () => this.emit('close'))
  }

  send(message: Uint8Array): void {
    this.#write(BINARY, message)
  }

  close(code = 1000): void {
    if (this.#isClosing) return
    this.#write(CLOSE, Uint8Array.of(code >> 8, code & 0xff))
    this.#isClosing = true
    this.#socket.end()
  }

  #write(kind: number, bytes: Uint8Array) {
    if (this.#isClosing || !this.#socket.writable) return
    const head = Buffer.alloc(bytes.length < 126 ? 2 : bytes.length < 65_536 ? 4 : 10)
    head[0] = 0x80 | kind
    head[1] = head.length === 2 ? bytes.length : head.length === 4 ? 126 : 127
    if (head.length === 4) head.writeUInt16BE(bytes.length, 2)
    if (head.length === 10) head.writeBigUInt64BE(BigInt(bytes.length), 2)
    this.#socket.write(head)
    this.#socket.write(bytes)
  }

  #read(bytes: Buffer) {
    this.#parts.push(bytes)
    this.#held += bytes.length
    while (!this.#isClosing) {
      this.#frame ??= this.#nextFrame()
      if (this.#frame === undefined || this.#held < this.#frame.size) return
      const frame = this.#frame
      this.#frame = undefined
      this.#take(frame, unmasked(this.#taken(frame.size), frame.mask))
    }
  }

  #nextFrame(): Frame | undefined {
    if (this.#held < 2) return undefined
    const [first = 0, second = 0] = this.#peeked(2)
    const short = second & 0x7f
    const wide = short === 126 ? 2 : short === 127 ? 8 : 0
    const isControl = (first & 0x08) !== 0
    const final = (first & 0x80) !== 0
    // A page always masks; what does not is no page. Reserved bits belong to extensions.
    if ((second & 0x80) === 0 || (first & 0x70) !== 0 || (isControl && (!final || short > CONTROL_LARGEST))) {
      this.close(BROKEN)
      return undefined
    }
    if (this.#held < 6 + wide) return undefined
    const head = this.#taken(6 + wide)
    const size = wide === 8 ? Number(head.readBigUInt64BE(2)) : wide === 2 ? head.readUInt16BE(2) : short
    const before = this.#message?.reduce((sum, part) => sum + part.length, 0) ?? 0
    if (before + size > this.#largest) {
      this.close(TOO_LARGE)
      return undefined
    }
    return { final, kind: first & 0x0f, size, mask: head.subarray(2 + wide) }
  }

  #take({ kind, final }: Frame, bytes: Buffer) {
    if (kind === PONG) return
    if (kind === PING) return this.#write(PONG, bytes)
    if (kind === CLOSE) return this.close()
    if (kind !== BINARY && kind !== CONTINUED) return this.close(UNREADABLE)
    if ((kind === CONTINUED) !== (this.#message !== undefined)) return this.close(BROKEN)

    const message = [...(this.#message ?? []), bytes]
    this.#message = final ? undefined : message
    if (final) this.emit('message', message.length === 1 ? bytes : Buffer.concat(message))
  }

  #peeked(size: number): Buffer {
    const [first] = this.#parts
    if (first && first.length >= size) return first.subarray(0, size)
    this.#parts = [Buffer.concat(this.#parts)]
    return this.#peeked(size)
  }

  #taken(size: number): Buffer {
    if (size === 0) return Buffer.alloc(0)
    const [first] = this.#parts
    const whole = first && first.length >= size ? first : Buffer.concat(this.#parts)
    this.#parts = whole === first ? this.#parts.slice(1) : []
    if (whole.length > size) this.#parts.unshift(whole.subarray(size))
    this.#held -= size
    return whole.subarray(0, size)
  }
}

/** Answers the handshake; the caller has settled who asks. Nothing when it is none. */
export function pageSocket(request: IncomingMessage, socket: Duplex): PageSocket | undefined {
  const key = request.headers['sec-websocket-key']
  if (request.headers.upgrade?.toLowerCase() !== 'websocket' || key === undefined) return undefined
  const accepted = createHash('sha1').update(`${key}258EAFA5-E914-47DA-95CA-C5AB0DC85B11`).digest('base64')
  socket.write(
    'HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n' +
      `Sec-WebSocket-Accept: ${accepted}\r\n\r\n`,
  )
  return new PageSocket(socket)
}

/** Four bytes at a time, since whole files pass here. */
function unmasked(bytes: Buffer, mask: Buffer): Buffer {
  const plain = Buffer.from(bytes)
  const words = plain.length >> 2
  if (plain.byteOffset % 4 === 0) {
    const pattern = new Uint32Array(new Uint8Array(mask).buffer)[0] ?? 0
    const view = new Uint32Array(plain.buffer, plain.byteOffset, words)
    for (let at = 0; at < words; at++) view[at] = (view[at] ?? 0) ^ pattern
  }
  const from = plain.byteOffset % 4 === 0 ? words * 4 : 0
  for (let at = from; at < plain.length; at++) plain[at] = (plain[at] ?? 0) ^ (mask[at & 3] ?? 0)
  return plain
}
