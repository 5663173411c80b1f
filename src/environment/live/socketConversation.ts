import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'

import type { ClientFrame, HostedPerson } from '#shared/protocol/frames.ts'

import { clientFrame } from './clientFrame.ts'
import type { Conversation, Conversations } from './conversations.ts'
import { textSocket } from './textSocket.ts'

/** A conversation over one WebSocket. Frames are answered in the order in which they came. */
export function socketConversation(
  conversations: Conversations,
  person: HostedPerson | undefined,
  request: IncomingMessage,
  stream: Duplex,
): void {
  let last = Promise.resolve()
  const socket = textSocket(request, stream, {
    onText(text) {
      last = last.then(() => hear(frameIn(text))).catch(() => socket.cut())
    },
    onClosed: () => conversations.end(conversation),
  })
  const conversation: Conversation = conversations.begin({
    person,
    send: (frame) => socket.send(JSON.stringify(frame)),
    cut: socket.cut,
  })

  async function hear(frame: ClientFrame | undefined): Promise<void> {
    if (frame?.type === 'hello') {
      const answer = conversations.greet(conversation, frame)
      conversation.send(answer)
      if (answer.type === 'refused') socket.close()
      return
    }
    if (frame?.type === 'ping') conversation.send({ type: 'pong' })
    if (!conversation.isWelcome || !person) return
    if (frame?.type === 'subscribe') conversations.follow(conversation, frame)
    if (frame?.type === 'unsubscribe') conversations.unfollow(conversation, frame.scope)
    if (frame?.type === 'publish') {
      const answer = await conversations.publish(frame, person)
      if (answer) conversation.send(answer)
      else socket.cut()
    }
  }
}

function frameIn(text: string): ClientFrame | undefined {
  try {
    return clientFrame(JSON.parse(text))
  } catch {
    return undefined
  }
}
