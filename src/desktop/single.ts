import { createHash } from 'node:crypto'
import { mkdirSync, rmSync, rmdirSync, statSync } from 'node:fs'
import { type Server, type Socket, connect, createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'

export interface HandedOver {
  readonly argv: readonly string[]
  readonly cwd: string
}

const NOBODY: readonly string[] = ['ECONNREFUSED', 'ENOENT', 'ENOTSOCK']
/** Far longer than clearing takes: whoever is taken for dead while merely slow would end up as a second copy. */
const CLEARING_MS = 20_000
/** More than any system hands to a program. */
const LONGEST = 64 * 1024 * 1024
const ANSWERS_MS = 15_000

/** Answers false while this copy is about to end: the other one then goes on, once it has. */
type Second = (handed: HandedOver) => boolean

/**
 * True for the first copy that uses this folder, which from then on hears of every later one; false once the
 * arguments have been handed to the first, and this copy is to end.
 */
export async function single(
  userData: string,
  argv: readonly string[],
  second: Second,
  patience = ANSWERS_MS,
): Promise<boolean> {
  const place = meetingPlace(userData)
  for (const began = Date.now(); Date.now() - began < patience;) {
    if (await listens(place, second)) return true
    const answer = await handsOver(place, argv, patience)
    if (answer === 'taken') return false
    // Nobody answers: the socket was left by a copy that died. One starter at a time may clear it away, or a
    // slow one would remove the socket of a copy that has just begun to listen.
    const clearing = `${place}.clearing`
    if (answer === 'dropped' || !begins(clearing)) {
      await pause(20 + Math.random() * 30)
      continue
    }
    try {
      const last = await handsOver(place, argv, patience)
      if (last === 'taken') return false
      if (last === 'dropped') continue
      rmSync(place, { force: true })
      if (await listens(place, second)) return true
    } finally {
      rmSync(clearing, { recursive: true, force: true })
    }
  }
  throw new Error('Another copy neither answers nor goes away.')
}

/** A short path, since that of a socket may hold 107 bytes at most. */
function meetingPlace(userData: string): string {
  const name = createHash('sha256').update(userData).digest('hex').slice(0, 16)
  if (process.platform === 'win32') return `\\\\.\\pipe\\desktop-${name}`
  const user = process.getuid?.() ?? 0
  const folder = join(process.env.XDG_RUNTIME_DIR || tmpdir(), `desktop-${user}`)
  mkdirSync(folder, { recursive: true, mode: 0o700 })
  const { uid, mode } = statSync(folder)
  if (uid !== user || mode & 0o077) throw new Error(`${folder} does not belong to this user alone.`)
  return join(folder, name)
}

function listens(place: string, second: Second): Promise<boolean> {
  return new Promise((settle, fail) => {
    const server: Server = createServer({ allowHalfOpen: true }, (socket) => receive(socket, second))
    server.on('error', (error: NodeJS.ErrnoException) =>
      error.code === 'EADDRINUSE' ? settle(false) : fail(error),
    )
    // The socket alone does not keep a process alive whose work is done.
    server.listen(place, () => settle(true)).unref()
  })
}

function receive(socket: Socket, second: Second) {
  let text = ''
  socket.setEncoding('utf8')
  socket.on('error', () => socket.destroy())
  socket.on('data', (part: string) => {
    text += part
    if (text.length > LONGEST) socket.destroy()
  })
  socket.on('end', () => {
    const handed = handedOver(text)
    if (handed !== undefined && second(handed)) socket.end('taken')
    else socket.destroy()
  })
}

function handedOver(text: string): HandedOver | undefined {
  try {
    const { argv, cwd } = JSON.parse(text) as Partial<HandedOver>
    if (!Array.isArray(argv) || !argv.every((each) => typeof each === 'string')) return undefined
    return typeof cwd === 'string' ? { argv, cwd } : undefined
  } catch {
    return undefined
  }
}

/** "dropped" when a copy is there and took nothing: it is ending, and its socket is not ours to clear away. */
function handsOver(
  place: string,
  argv: readonly string[],
  patience: number,
): Promise<'taken' | 'dropped' | 'absent'> {
  return new Promise((settle, fail) => {
    let answer: 'taken' | 'dropped' | 'absent' = 'dropped'
    const socket = connect(place, () => socket.end(JSON.stringify({ argv, cwd: process.cwd() })))
    const late = setTimeout(() => {
      fail(new Error('Another copy is running and does not answer. End it, then start again.'))
      socket.destroy()
    }, patience)
    socket.on('data', () => (answer = 'taken'))
    socket.on('error', ({ code = '' }: NodeJS.ErrnoException) => {
      if (NOBODY.includes(code)) answer = 'absent'
      socket.destroy()
    })
    socket.on('close', () => {
      clearTimeout(late)
      settle(answer)
    })
  })
}

function begins(clearing: string): boolean {
  try {
    mkdirSync(clearing)
    return true
  } catch {
    try {
      // Its maker was killed midway.
      if (Date.now() - statSync(clearing).mtimeMs > CLEARING_MS) rmdirSync(clearing)
    } catch {
      // It has gone by itself.
    }
    return false
  }
}
