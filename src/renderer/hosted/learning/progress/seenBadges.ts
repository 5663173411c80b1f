import { browserStorage, type KeyValueStore } from '#renderer/host/browserStorage.ts'
import { recordIn } from '#shared/files/jsonRecord.ts'

export interface SeenBadgesSettings {
  readonly origin: string
  /** Whoever is signed in. */
  subject(): string | undefined
  readonly storage?: Pick<KeyValueStore, 'getItem' | 'setItem'> | undefined
}

/** Until when somebody has seen their badges in this browser. It counts for nobody else. */
export interface SeenBadges {
  until(): number | undefined
  keep(at: number): void
}

export function seenBadges({ origin, subject, storage = browserStorage() }: SeenBadgesSettings): SeenBadges {
  const key = `tolmar.hosted.seenBadges:${origin}`
  return {
    until() {
      try {
        const mark = recordIn(storage?.getItem(key) ?? undefined)
        const isTheirs = mark?.subject !== undefined && mark.subject === subject()
        return isTheirs && typeof mark.at === 'number' ? mark.at : undefined
      } catch {
        return undefined
      }
    },
    keep(at) {
      const person = subject()
      if (person === undefined) return
      try {
        storage?.setItem(key, JSON.stringify({ subject: person, at }))
      } catch {
        // The badges are new once more.
      }
    },
  }
}
