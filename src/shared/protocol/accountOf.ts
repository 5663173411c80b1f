import type { HostedPerson } from './frames.ts'

type Known = Pick<HostedPerson, 'name' | 'subject'>

/** An account keeps its id when the name changes. Empty for nobody. */
export const accountOf = (person: Known | null | undefined): string => person?.subject ?? person?.name ?? ''

/** Tells whether this is another person. An answer that leaves the id out is judged by the name. */
export const isOtherThan =
  (one: Known | null) =>
  (other: Known | undefined): boolean =>
    other !== undefined &&
    (one?.subject !== undefined && other.subject !== undefined
      ? one.subject !== other.subject
      : one?.name !== other.name)
