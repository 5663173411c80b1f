/** What a hosted server answers to a greeting, as far as everybody relies on it. */
export interface Welcome extends Readonly<Record<string, unknown>> {
  readonly type: 'welcome'
  readonly protocol: number
  readonly coreCommit: string
}

/** Tells a hosted server's greeting from whatever else may answer at an address. */
export function isWelcome(answer: unknown): answer is Welcome {
  if (typeof answer !== 'object' || answer === null) return false
  const { type, protocol, coreCommit } = answer as Readonly<Record<string, unknown>>
  return type === 'welcome' && typeof protocol === 'number' && typeof coreCommit === 'string'
}
