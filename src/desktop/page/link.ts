import {
  type Answer,
  type Call,
  ELSEWHERE,
  type Link,
  type LinkPlace,
  packed,
  unpacked,
} from '../messages.ts'
import { OPENED } from '../shellMessages.ts'

/** Runs before the page's scripts, in their world. Answers the link for the bridge, which frames do not get. */
export function begun(place: LinkPlace | undefined): Link | undefined {
  window.open = (address) => {
    const detail = new URL(String(address ?? 'about:blank'), document.baseURI).href
    window.dispatchEvent(new CustomEvent(OPENED, { detail }))
    return null
  }
  if (!place || window !== window.top || location.origin !== place.origin) return undefined
  const link = linked(place)
  leadSockets(place.socket)
  return link
}

/** Sockets to other servers go by way of the host, which adds the headers that the page must not know. */
function leadSockets(host: string) {
  window.WebSocket = class extends WebSocket {
    constructor(address: string | URL, protocols?: string | string[]) {
      const { href, host: server } = new URL(address, location.href.replace(/^http/, 'ws'))
      const isOwn = server === location.host
      super(isOwn ? href : `${host}${ELSEWHERE}?${encodeURIComponent(href)}`, protocols)
    }
  }
}

interface Waiting {
  readonly settle: (value: unknown) => void
  readonly fail: (error: Error) => void
}

function linked({ socket: address, platform, versions }: LinkPlace): Link {
  const socket = new WebSocket(`${address}?${encodeURIComponent(location.href)}`)
  socket.binaryType = 'arraybuffer'
  const write = WebSocket.prototype.send.bind(socket)
  const held: Uint8Array<ArrayBuffer>[] = []
  const waiting = new Map<number, Waiting>()
  const listeners = new Map<string, Set<(...args: unknown[]) => void>>()
  let last = 0

  const say = (call: Call) => {
    const bytes = packed(call)
    if (socket.readyState === WebSocket.CONNECTING) held.push(bytes)
    else write(bytes)
  }
  socket.addEventListener('open', () => {
    for (const bytes of held.splice(0)) write(bytes)
  })
  socket.addEventListener('message', ({ data }: MessageEvent<ArrayBuffer>) => {
    const heard = unpacked(new Uint8Array(data)) as Answer | Call
    if ('channel' in heard) {
      for (const listener of listeners.get(heard.channel) ?? []) listener(...heard.args)
      return
    }
    const asked = waiting.get(heard.id)
    waiting.delete(heard.id)
    if ('error' in heard) asked?.fail(new Error(heard.error))
    else asked?.settle(heard.value)
  })
  socket.addEventListener('close', () => {
    for (const { fail } of waiting.values()) fail(new Error('The host has gone.'))
    waiting.clear()
  })

  return {
    platform,
    versions,
    request: (channel, ...args) =>
      new Promise((settle, fail) => {
        if (socket.readyState > WebSocket.OPEN) throw new Error('The host has gone.')
        const id = ++last
        say({ id, channel, args })
        waiting.set(id, { settle, fail })
      }),
    notice: (channel, ...args) => say({ channel, args }),
    subscribe(channel, listener) {
      // Its own function, so that a listener added twice is also removed one by one.
      const own = (...args: unknown[]) => listener(...args)
      const all = listeners.get(channel) ?? new Set()
      listeners.set(channel, all.add(own))
      return () => void all.delete(own)
    },
  }
}
