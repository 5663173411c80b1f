import type { Recorder } from '../kinds/observation.ts'

interface SignedIn {
  readonly id: string
  readonly name?: string | undefined
}

/** The stamp of a record that is made now. `me` is a person of the register who bears a name. */
export function whoRecords(
  account: SignedIn | undefined,
  me: string | undefined,
  via?: string,
): Recorder | undefined {
  if (!account && me === undefined) return undefined
  return {
    ...(me !== undefined ? { person: me } : account?.name !== undefined && { name: account.name }),
    ...(account && { account: account.id }),
    ...(via !== undefined && { via }),
  }
}
