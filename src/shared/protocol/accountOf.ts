import type { HostedPerson } from './frames.ts'

/** An account keeps its id when the name changes. Empty for nobody. */
export const accountOf = (person: Pick<HostedPerson, 'name' | 'subject'> | null | undefined): string =>
  person?.subject ?? person?.name ?? ''
