import { listeners } from '#shared/listeners.ts'

/** What people are told of their work on a server, beyond the work itself. */
export interface HostedNotices {
  /** How often a change was sent that would not outlive the page. */
  notKept(): number
  notKeptOne(): void
  /** Why the server will not talk to this app, in its own words. */
  refusal(): string | undefined
  /** Without a sentence it talks to the app again. */
  refused(sentence?: string): void
  /** How many waiting changes the person has given up. */
  cleared(): number
  dropped(count: number): void
  /** Nothing waits any more, so that nothing can be lost. */
  settled(): void
  onChange(listener: () => void): () => void
}

interface Facts {
  readonly notKept: number
  readonly cleared: number
  readonly refusal: string | undefined
}

export function hostedNotices(): HostedNotices {
  const changed = listeners()
  let facts: Facts = { notKept: 0, cleared: 0, refusal: undefined }

  function become(next: Partial<Facts>) {
    const before = facts
    facts = { ...before, ...next }
    const { notKept, cleared, refusal } = before
    if (facts.notKept !== notKept || facts.cleared !== cleared || facts.refusal !== refusal) changed.tell()
  }

  return {
    notKept: () => facts.notKept,
    notKeptOne: () => become({ notKept: facts.notKept + 1 }),
    refusal: () => facts.refusal,
    refused: (sentence) => become({ refusal: sentence }),
    cleared: () => facts.cleared,
    dropped: (count) => become({ cleared: facts.cleared + count }),
    settled: () => become({ notKept: 0, refusal: undefined }),
    onChange: (listener) => changed.add(listener),
  }
}
