import type { ClientFrame, ServerFrame } from '#shared/protocol/frames.ts'
import { serverFrame } from '#shared/protocol/serverFrame.ts'

/** One way to reach a server live. */
export interface Door {
  open(hearer: DoorHearer): Conversation
}

export interface DoorHearer {
  onFrame(frame: ServerFrame): void
  /** The conversation is over, though nobody here closed it. Told once, and never before it was open. */
  onLost(): void
}

/** What is said from one connection to its loss. Nothing is heard of it once it is closed. */
export interface Conversation {
  /** Fails when the door will not open, or is closed before it has. */
  readonly opened: Promise<void>
  /** Frames arrive in the order in which they were sent. */
  send(frame: ClientFrame): void
  /** Ends once the server has dealt with all that was sent, and what it then said was heard; or with the conversation. */
  settled(): Promise<void>
  close(): void
}

/** Reads what a server has sent as text; nothing where it is no frame. */
export function frameIn(text: string): ServerFrame | undefined {
  try {
    return serverFrame(JSON.parse(text))
  } catch {
    return undefined
  }
}
