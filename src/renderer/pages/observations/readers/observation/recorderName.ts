import type { Recorder } from '#renderer/model/kinds/observation.ts'
import type { PersonNames } from '#renderer/model/people/personNames.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'

/** Who wrote a record down, as far as that may be said. */
export function recorderName(stamp: Recorder, names: PersonNames): string | undefined {
  const account = stamp.account === undefined ? undefined : names.recorder?.(stamp.account)
  const person = stamp.person ?? account?.person
  return person === undefined ? (account?.name ?? stamp.name) : names.text({ person })
}

/** The account that is signed in; nothing where the source has none. */
export function signedIn(access: PeopleRegister | undefined) {
  const id = access?.account?.()
  const name = id === undefined ? undefined : access?.recorder?.(id)?.name
  return id === undefined ? undefined : { id, ...(name !== undefined && { name }) }
}
