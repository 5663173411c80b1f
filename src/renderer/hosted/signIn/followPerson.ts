import { accountOf } from '#shared/protocol/accountOf.ts'

import type { SignedIn } from './signedIn.ts'

/** What is read for one person alone. */
interface Theirs {
  ask(): Promise<void>
  forget(): void
}

/** What was read for one person is let go when another comes, and read for them. Answers who it is read for. */
export function followPerson(who: SignedIn, theirs: readonly Theirs[]): () => string | undefined {
  let followed: string | undefined
  who.onChange(() => {
    const standing = who.standing()
    const person = (standing.asked && accountOf(standing.who)) || undefined
    if (person === followed) return
    followed = person
    for (const each of theirs) {
      each.forget()
      if (person !== undefined) void each.ask()
    }
  })
  return () => followed
}
