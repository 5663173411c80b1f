import type { Recorder } from '../kinds/observation.ts'

interface SignedIn {
  readonly id: string
  readonly name?: string | undefined
}

/** What the source knows of an account that a record names. */
export type FindRecorder = (
  account: string,
) => { readonly person?: string; readonly name?: string } | undefined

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

/** The person of the register behind a stamp, and the name by which it calls them without one. */
export function recorderBehind(
  { account, person, name }: Recorder,
  recorder?: FindRecorder,
): { readonly person: string | undefined; readonly name: string | undefined } {
  const known = account === undefined ? undefined : recorder?.(account)
  return { person: person ?? known?.person, name: known?.name ?? name }
}

/** An account of a shared server means nothing elsewhere, so that the person or the name behind it goes along. */
export function recorderInCopy(
  stamp: Recorder,
  {
    nameless = false,
    recorder,
  }: { readonly nameless?: boolean; readonly recorder?: FindRecorder | undefined },
): Recorder | undefined {
  const { person, name } = recorderBehind(stamp, recorder)
  const copied = {
    ...(person !== undefined && { person }),
    ...(person === undefined && name !== undefined && !nameless && { name }),
    ...(stamp.via !== undefined && { via: stamp.via }),
  }
  return Object.keys(copied).length > 0 ? copied : undefined
}
