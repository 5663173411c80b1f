import { ROUTES } from '#shared/protocol/routes.ts'

import { type Door, frameIn } from './door.ts'

/** Carries the frames of both sides over one socket. */
export function webSocketDoor({
  origin,
  WebSocket: Socket = WebSocket,
}: {
  readonly origin: string
  readonly WebSocket?: typeof WebSocket
}): Door {
  return {
    open({ onFrame, onLost }) {
      const socket = new Socket(`${origin.replace(/^http/, 'ws')}${ROUTES.stream}`)
      const leaving = new AbortController()
      const { signal } = leaving
      /** For each ping without its pong, whoever waits for that. Pongs come in the order of their pings. */
      const unanswered: (() => void)[] = []
      let isOpen = false

      function end() {
        leaving.abort()
        for (const wake of unanswered) wake()
      }
      function ping(wake = () => {}) {
        unanswered.push(wake)
        socket.send('{"type":"ping"}')
      }

      const opened = new Promise<void>((open, fail) => {
        const refuse = () => fail(new Error('the socket would not open'))
        signal.addEventListener('abort', refuse)
        socket.addEventListener('error', refuse, { signal })
        socket.addEventListener(
          'open',
          () => {
            isOpen = true
            open()
          },
          { signal },
        )
      })
      socket.addEventListener(
        'message',
        ({ data }) => {
          const frame = frameIn(String(data))
          if (frame?.type === 'pong') unanswered.shift()?.()
          if (frame) onFrame(frame)
        },
        { signal },
      )
      socket.addEventListener(
        'close',
        () => {
          end()
          if (isOpen) onLost()
        },
        { signal },
      )

      return {
        opened,
        send(frame) {
          if (frame.type === 'ping') ping()
          else socket.send(JSON.stringify(frame))
        },
        async settled() {
          if (socket.readyState === Socket.OPEN) await new Promise<void>(ping)
        },
        close() {
          end()
          socket.close()
        },
      }
    },
  }
}
